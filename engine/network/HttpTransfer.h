#pragma once

#include "engine/network/Http.h"

#include <curl/curl.h>

#include <atomic>
#include <cstdio>
#include <map>
#include <mutex>

// The background side of one request: sets curl up, takes in what arrives, and leaves the result for the main thread.
// Only for HttpClient.
struct HttpTransfer {
	HttpTransfer(std::string url, bool isPost, HttpOptions options);
	~HttpTransfer();

	// Both sides may use these at any time.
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

	// The next piece for onData; empty when it isn't whole yet.
	std::string TakePiece(bool isLast);

	const std::string url;
	const bool isStreamed; // somebody takes the pieces
	const HttpOptions options; // without callbacks: those belong to the main thread

	// A handle to run, or null when the request is finished already.
	CURL* Begin();
	// What curl came to. False when the request has to begin once more.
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

	// A download to a file grows in a part file. A note beside that says of which version of what it is a part.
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

	std::mutex lock; // for what waits to be taken
	std::string pieces;
	int64_t piecesSize = 0; // with those that were taken

	std::FILE* part = nullptr;
	int64_t partSize = 0;
	int64_t resumedFrom = 0; // the size of the part that the server was asked to go on from
	bool mayResume = true;
};
