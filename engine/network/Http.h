#pragma once

#include "engine/core/Action.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class HttpRequest;
struct HttpTransfer;

enum class HttpState {
	Running,
	Finished, // the server answered, whatever the status
	Error, // no connection, an unknown host, an answer cut off, too large or not writable
	Aborted, // cancelled, or the game ended
	ConnectionTimedOut,
	TimedOut,
};

struct HttpOptions {
	using Pairs = std::vector<std::pair<std::string, std::string>>;

	Pairs headers;
	// What a POST sends: these fields, URL-encoded, or else the body as it is.
	Pairs form;
	std::string body;

	// Seconds.
	double connectTimeout = 15;
	// A request also times out when hardly anything arrives for so long: less than 1 KB in each second.
	double patience = 30;
	// For the whole request. 0: a minute, and no limit for a download to a file.
	double timeout = 0;
	// An answer with more bytes than this (unpacked) is an error. 0: 16 MB in memory, 256 MB in a file.
	int64_t maxSize = 0;

	// Keep the answer in this file instead of in memory. The file appears, or is replaced, once it is complete.
	// Its folder must exist.
	std::string file;
	// Go on where an interrupted download to the same file stopped, if the server still has the same content.
	bool canResume = false;

	// The player looks at the screen and waits for this: it begins at once, however many others are running.
	bool isAwaited = false;

	// Allow "file://" + path as an address. Never for addresses that came from outside.
	bool allowFiles = false;

	// Called by Poll on the main thread.
	Action<HttpRequest&> onProgress;
	Action<HttpRequest&> onDone;
};

// One request to a server, made by Http::Get or Http::Post:
//
//	auto request = Http::Get(url);
//	co_await request;
//	if (request->IsOk()) { Show(request->body); }
//
// Keep the pointer, or give the request an onDone: one that has neither is cancelled. So is one whose onDone belongs to a
// destroyed object.
class HttpRequest {
public:
	~HttpRequest();
	HttpRequest(const HttpRequest&) = delete;
	HttpRequest& operator=(const HttpRequest&) = delete;

	bool IsDone() const { return state != HttpState::Running; }
	// Finished, with a status that means success.
	bool IsOk() const { return state == HttpState::Finished && error.empty(); }
	// The server answered that it can't or won't: a status of 400 or more.
	bool IsRefused() const { return state == HttpState::Finished && status >= 400; }
	// Ends the request at once, without calling onDone.
	void Cancel();

	// These are set once it is done.
	HttpState state = HttpState::Running;
	int status = 0; // 200, 404; 0 without an answer
	std::string body; // also of an error page; empty when a file was asked for
	std::string error; // why it failed: "404 Not Found", "Could not resolve host: ..."
	// A header of the answer, whatever the case of its name; empty when there is none.
	std::string Header(std::string_view name) const;

	// Takes out what has arrived so far, for an answer that is too large to keep. The body gets only the rest.
	std::string TakeArrived();

	// Bytes that have arrived, and how many there will be (0 while unknown). For a resumed download, of the whole file.
	int64_t Done() const;
	int64_t Length() const;
	// 0 to 1.
	float Progress() const;

private:
	friend class HttpClient;
	HttpRequest() = default;

	std::shared_ptr<HttpTransfer> transfer;
	Action<HttpRequest&> onProgress;
	Action<HttpRequest&> onDone;
	int64_t reported = 0;
};

// Requests run in the background; results arrive when the frame loop calls Poll. Only http and https addresses are
// taken, also from redirects. Main thread only.
namespace Http {
	std::shared_ptr<HttpRequest> Get(const std::string& url, HttpOptions options = {});
	std::shared_ptr<HttpRequest> Post(const std::string& url, HttpOptions options = {});

	// Calls back for the requests that have got further since the last frame. Called by the frame loop.
	void Poll();
	// Waits until all answers are here, but no longer than a few seconds. Fast runs (--fast) call it in each frame, so that a
	// request takes one frame there, however quickly the game's time passes.
	void Wait();
	// Makes each further answer take at least so long by the game's clock, also over an EventSocket and from the social network. With
	// this, fast runs can play on a slow line.
	void SetDelay(double seconds);
	// The delay for the next answer.
	double GetDelay();
	// The same for a bad line, where each answer takes its own time. Below 0 the answer is lost, and its request times out.
	void SetDelays(std::function<double()> delays);
	// Whether any request is still running.
	bool IsBusy();
	// Aborts what still runs, without calling back. Called when the game ends.
	void Stop();

	// A text as part of an address or form: "a b&c" becomes "a%20b%26c".
	std::string Encode(std::string_view text);
}
