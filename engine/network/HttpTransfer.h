#pragma once

#include "engine/network/Http.h"

#include <curl/curl.h>

#include <atomic>
#include <cstdio>
#include <map>
#include <mutex>

// The part of a request that runs on the background thread: sets curl up, takes in what arrives, and leaves the result for the
// main thread. Only for HttpClient.
struct HttpTransfer {
	HttpTransfer(std::string url, bool isPost, HttpOptions options);
	~HttpTransfer();

	// Both threads may use these at any time.
	std::atomic<int64_t> done = 0;
	std::atomic<int64_t> length = 0;
	std::atomic<bool> isUnwanted = false;
	std::atomic<bool> isFinished = false;

	// The result. The main thread may look at it once isFinished is set.
	HttpState state = HttpState::Running;
	int status = 0;
	std::string body;
	std::string error;
	std::map<std::string, std::string> headers; // by name in small letters

	// The next piece for onData; empty while it isn't complete.
	std::string TakePiece(bool isLast);

	const std::string url;
	const bool isStreamed; // the pieces go to onData
	const HttpOptions options; // without callbacks: those belong to the main thread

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
	bool TakeBody(std::string_view bytes);
	bool Fail(std::string reason);

	void Finish(HttpState state, std::string error = {});
	void FinishAnswer();
	void FinishFailure(CURLcode result);
	void Release();

	// A download to a file grows in a part file. Beside it lies a note with its address and version.
	bool IsForFile() const { return !options.file.empty() && status / 100 == 2; }
	std::string PartPath() const { return options.file + ".part"; }
	std::string NotePath() const { return options.file + ".part.from"; }
	std::string Version() const;
	bool OpenPart();
	bool KeepPart();
	void LeavePart();

	const bool isPost;
	std::string sent; // the body of a POST
	CURL* curl = nullptr;
	curl_slist* sentHeaders = nullptr;
	char curlError[CURL_ERROR_SIZE] = {};
	std::string reasonPhrase; // "Not Found"
	std::string failure; // why an answer can't be taken

	std::mutex lock; // for these two
	std::string pieces; // what TakePiece hasn't taken yet
	int64_t piecesSize = 0; // of all that has arrived

	std::FILE* part = nullptr;
	int64_t partSize = 0;
	int64_t resumedFrom = 0; // the size of the part that the server was asked to go on from
	bool mayResume = true;
};
