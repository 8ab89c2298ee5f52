#pragma once

#include "engine/network/Http.h"
#include "engine/network/PartFile.h"

#include <curl/curl.h>

#include <atomic>
#include <map>
#include <mutex>
#include <optional>

enum class HttpMethod { Get, Post };

// The part of a request that runs on the background thread: sets curl up, takes in what arrives, and leaves the result for the
// main thread. Only for HttpClient.
struct HttpTransfer {
	HttpTransfer(std::string url, HttpMethod method, HttpOptions options);
	~HttpTransfer();

	// Both threads may use these at any time.
	std::atomic<int64_t> done = 0;
	std::atomic<int64_t> length = 0;
	std::atomic<bool> isUnwanted = false;
	std::atomic<bool> isFinished = false;
	std::atomic<int> status = 0;
	std::string TakeArrived();

	// The result. The main thread may look at it once isFinished is set.
	HttpState state = HttpState::Running;
	std::string body;
	std::string error;
	std::map<std::string, std::string> headers; // by name in small letters

	const std::string url;
	const HttpOptions options; // without their callbacks, which are for the main thread

	// Makes curl's handle for the request. Null when the request is finished already.
	CURL* Begin();
	// Takes curl's result. False when the request has to begin once more.
	bool End(CURLcode result);
	void Abort();

private:
	void FetchFile();
	void Prepare();
	void PreparePost();
	void PrepareResume();
	void AddHeader(const std::string& name, const std::string& value);
	bool HasOwnHeader(std::string_view name) const;

	static size_t OnHeader(char* text, size_t size, size_t count, void* self);
	static size_t OnBody(char* bytes, size_t size, size_t count, void* self);
	static int OnProgress(void* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t);
	void TakeProgress(int64_t total, int64_t now);
	void TakeHeader(std::string_view line);
	void TakeBody(std::string_view bytes);

	void Finish(HttpState state, std::string error = {});
	void FinishAnswer();
	void FinishFailure(CURLcode result);
	void Release();

	int GetStatus() const;
	bool IsSuccess() const { return status / 100 == 2; }
	int64_t GetLargest() const;
	std::string GetVersion() const;
	void OpenPart();

	const HttpMethod method;
	std::string sent; // the body of a POST
	CURL* curl = nullptr;
	curl_slist* sentHeaders = nullptr;
	char curlError[CURL_ERROR_SIZE] = {};
	std::string reasonPhrase; // "Not Found"
	std::string failure; // why an answer can't be taken

	std::mutex lock; // for the body, until the end
	int64_t received = 0; // bytes of the body, also those that TakeArrived has taken

	std::optional<PartFile> part; // of a download to a file
	int64_t resumedFrom = 0; // the size of the part that the server was asked to go on from
};
