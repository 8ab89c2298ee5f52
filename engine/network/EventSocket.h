#pragma once

#include "engine/core/Action.h"
#include "engine/network/Http.h"
#include "engine/storage/Json.h"

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class WebSocket;

struct EventSocketOptions {
	// Added to the address, and to the request that opens the connection.
	HttpOptions::Pairs query;
	HttpOptions::Pairs headers;
	// Seconds before the first try to connect again. Later ones wait up to 5 seconds, and all a bit more or less, so that
	// not everybody comes back to a restarted server at once.
	double reconnectDelay = 1;
	// Seconds for each try.
	double connectTimeout = 20;
};

// A lasting connection to a server, over which both sides tell each other events (Socket.IO 2):
//
//	socket = EventSocket::Connect("https://chat.example/socket.io/", {.query = {{"room", "7"}}});
//	socket->On("connect").Add(this, &Chat::OnConnect);
//	socket->On("message").Add(this, &Chat::OnMessage);   // void OnMessage(const Json& arguments)
//	socket->Emit("say", {"hello", Json::Object({{"mood", "fine"}})});
//
// It connects again by itself after a drop, until it is closed or nobody holds it any more. Main thread only; listeners
// are called by Poll.
//
// These events come from the socket itself:
//	"connect"             the server let us in, for the first time or once more
//	"disconnect"          the connection is lost; why
//	"connect_error"       a try to connect failed; why
//	"error"               the server refused us, and told why: there is no other try until Open
//	"reconnect_attempt", "reconnecting"   it tries once more; how many times by now
//	"reconnect"           it worked, after so many tries; "connect" follows
class EventSocket {
public:
	using Event = Listeners<const Json&>;

	// The address is the server's whole one, with its path: mostly "/socket.io/".
	static std::shared_ptr<EventSocket> Connect(const std::string& url, EventSocketOptions options = {});
	~EventSocket();
	EventSocket(const EventSocket&) = delete;
	EventSocket& operator=(const EventSocket&) = delete;

	// The listeners of an event. They get its arguments as a list: arguments[0] is null when there is none.
	Event& On(const std::string& event) { return events[event]; }
	void RemoveListeners() { events.clear(); }

	// Sends an event to the server; without a connection it is lost. onAnswer gets the arguments of the server's answer, if it
	// sends one.
	void Emit(const std::string& event, const std::vector<Json>& arguments = {}, Action<const Json&> onAnswer = {});

	bool IsConnected() const { return state == State::Connected; }
	// Connects again after it was closed, by whichever side.
	void Open();
	// Ends the connection without raising "disconnect". Events that were emitted before are still sent.
	void Close();

	// Lets all sockets send and receive, and calls listeners. Called by the frame loop.
	static void Poll();
	// Waits until the servers have heard and answered everything, but no longer than a few seconds. For fast runs, like Http::Wait.
	static void Wait();
	// Closes all sockets. Called when the game ends.
	static void Stop();

private:
	enum class State { Closed, Pausing, Connecting, Connected };

	EventSocket(const std::string& url, EventSocketOptions options);
	void Start();
	bool Step();
	void Retry();
	void Ping();
	void CheckHealth();
	void Lose(std::string reason);
	void Raise(const std::string& event, const Json& arguments);

	void Take(std::string_view text);
	void TakeHandshake(std::string_view text);
	void TakePacket(std::string_view packet);
	void TakeConnected();
	void TakeEvent(const Json& list, std::string_view number);
	void TakeAnswer(const Json& list, std::string_view number);
	bool IsAwaited() const;

	const std::string url;
	const EventSocketOptions options;
	std::map<std::string, Event> events;
	std::map<std::string, Action<const Json&>, std::less<>> answers; // the onAnswers, by the number that the answer brings back
	int lastNumber = 0;

	State state = State::Closed;
	std::shared_ptr<WebSocket> connection;
	std::deque<std::pair<double, std::string>> arrived; // texts, with the time by the game's clock at which each is read
	int tries = 0; // since the last connection
	double retryAt = 0; // by the game's clock
	std::string lastProblem; // was logged, and isn't again

	// Seconds of the machine's clock, which the server goes by, too.
	double startedAt = 0;
	double heardAt = 0;
	double pingedAt = 0;
	double pingInterval = 0;
	double pingTimeout = 0;
	int pings = 0;          // those that the server hasn't answered yet
	bool isUnheard = false; // something was sent since the last ping
	bool isSlow = false;    // Wait no longer waits for this socket
};
