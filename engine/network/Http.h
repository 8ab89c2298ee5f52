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

	// Somebody looks at the screen and waits: it goes before all others.
	bool isAwaited = false;

	// Take "file://" + path too. Never for addresses that came from outside.
	bool allowFiles = false;

	// Take the answer in pieces of this many bytes as they arrive, the last one being what is left, instead of keeping it.
	// Error pages are kept all the same.
	Action<const std::string&> onData;
	size_t pieceSize = 1 << 20;

	// Called by Poll on the main thread.
	Action<HttpRequest&> onProgress;
	Action<HttpRequest&> onDone;
};

// One request to a server, from Http::Get or Http::Post. Anyone may hold it and look at it:
//
//	auto request = Http::Get(url);
//	co_await request;
//	if (request->IsOk()) { Show(request->body); }
//
// It is cancelled when nobody holds it any more and nobody waits for its onDone: destroying the object that onDone
// belongs to lets go of it.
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
	// Ends it at once, without calling onDone.
	void Cancel();

	// These are set once it is done.
	HttpState state = HttpState::Running;
	int status = 0; // 200, 404; 0 without an answer
	std::string body; // also of an error page; empty when a file or onData took it
	std::string error; // why it failed: "404 Not Found", "Could not resolve host: ..."
	// A header of the answer, whatever the case of its name; empty when there is none.
	std::string Header(std::string_view name) const;

	// Bytes that have arrived, and how many there will be (0 while unknown). For a resumed download, of the whole file.
	int64_t Done() const;
	int64_t Length() const;
	// 0 to 1.
	float Progress() const;

private:
	friend class HttpClient;
	HttpRequest() = default;

	std::shared_ptr<HttpTransfer> transfer;
	Action<const std::string&> onData;
	Action<HttpRequest&> onProgress;
	Action<HttpRequest&> onDone;
	int64_t reported = 0;
};

// Requests run in the background; results arrive when the frame loop calls Poll. Only http and https addresses are
// taken, also from redirects. Main thread only.
namespace Http {
	std::shared_ptr<HttpRequest> Get(const std::string& url, HttpOptions options = {});
	std::shared_ptr<HttpRequest> Post(const std::string& url, HttpOptions options = {});

	// Hands over what has arrived and calls back. Called by the frame loop.
	void Poll();
	// Waits until all that was asked for has arrived, but no longer than a few seconds for each request. For runs that are
	// quicker than time itself: there every request takes one frame, as often as it is repeated.
	void Wait();
	// How long each further answer takes at least, by the game's clock, also over an EventSocket and from the social network. For those
	// quick runs that must meet a slow line.
	void SetDelay(double seconds);
	// For the next answer.
	double GetDelay();
	// The same for a bad one, where each answer takes its own time. One that takes less than 0 is lost, and its request times out.
	void SetDelays(std::function<double()> delays);
	// Somebody still waits for an answer.
	bool IsBusy();
	// Aborts what still runs, without calling back. Called when the game ends.
	void Stop();

	// A text as part of an address or form: "a b&c" becomes "a%20b%26c".
	std::string Encode(std::string_view text);
}
