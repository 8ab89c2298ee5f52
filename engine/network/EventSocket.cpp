#include "engine/network/EventSocket.h"

#include "engine/core/Log.h"
#include "engine/network/WebSocket.h"
#include "engine/values/Clock.h"
#include "engine/values/Random.h"
#include "engine/values/Strings.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <set>

namespace {
	constexpr double LONGEST_DELAY = 5;

	const std::set<std::string> OWN_EVENTS = {"connect", "disconnect", "connect_error", "error", "reconnect_attempt", "reconnecting", "reconnect"};

	std::vector<std::weak_ptr<EventSocket>> sockets;

	double MachineSeconds() {
		return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
	}

	// An address as the log may show it: "https://chat.example". The rest may hold secrets.
	std::string Server(const std::string& url) {
		size_t start = url.find("://");
		return url.substr(0, url.find_first_of("/?", start == std::string::npos ? 0 : start + 3));
	}

	// EIO=3 stands for the protocol of Socket.IO 2, which the game's server speaks.
	std::string Address(const std::string& url, const HttpOptions::Pairs& query) {
		std::string address = url + (Strings::Contains(url, "?") ? "&" : "?") + "EIO=3&transport=websocket";
		for (const auto& [name, value] : query) {
			address += "&" + Http::Encode(name) + "=" + Http::Encode(value);
		}
		return address;
	}

	// The sockets as they are now, since listeners may drop some and make new ones.
	std::vector<std::shared_ptr<EventSocket>> Living() {
		std::vector<std::shared_ptr<EventSocket>> living;
		std::erase_if(sockets, [](const auto& socket) { return socket.expired(); });
		for (const auto& socket : sockets) {
			living.push_back(socket.lock());
		}
		return living;
	}
}

EventSocket::EventSocket(const std::string& url, EventSocketOptions options) : url(url), options(std::move(options)) {}

EventSocket::~EventSocket() {
	Close();
}

std::shared_ptr<EventSocket> EventSocket::Connect(const std::string& url, EventSocketOptions options) {
	std::shared_ptr<EventSocket> socket(new EventSocket(url, std::move(options)));
	sockets.push_back(socket);
	socket->Open();
	return socket;
}

void EventSocket::Open() {
	if (state == State::Closed) {
		tries = 0;
		Start();
	}
}

void EventSocket::Close() {
	if (connection && state == State::Connected) {
		connection->Send("41");
	}
	connection = nullptr;
	answers.clear();
	state = State::Closed;
}

void EventSocket::Start() {
	state = State::Connecting;
	startedAt = MachineSeconds();
	pingInterval = 0;
	pings = 0;
	isUnheard = false;
	arrived.clear();
	connection = std::make_shared<WebSocket>(Address(url, options.query), options.headers);
}

void EventSocket::Emit(const std::string& event, const std::vector<Json>& arguments, Action<const Json&> onAnswer) {
	if (!IsConnected()) {
		return;
	}
	Json list = Json::List({event});
	for (const Json& argument : arguments) {
		list.Add(argument);
	}
	std::string number;
	if (onAnswer) {
		number = std::to_string(lastNumber++);
		answers[number] = std::move(onAnswer);
	}
	connection->Send("42" + number + list.ToText());
	isUnheard = true;
}

// Asks the server for a sign of life. Its answer also means that it has heard everything that was sent before.
void EventSocket::Ping() {
	connection->Send("2");
	pings++;
	isUnheard = false;
}

void EventSocket::Poll() {
	WebSocket::Step();
	for (const auto& socket : Living()) {
		// Until nothing more has arrived, or a listener has dropped the socket.
		while (socket.use_count() > 1 && socket->Step()) {
		}
	}
}

void EventSocket::Wait() {
	constexpr double PATIENCE = 5;
	double end = MachineSeconds() + PATIENCE;
	for (const auto& socket : Living()) {
		if (socket->isUnheard && socket->IsConnected()) {
			socket->Ping();
		}
		while (socket->IsAwaited()) {
			WebSocket::Step(0.01);
			socket->isSlow = MachineSeconds() > end;
		}
	}
}

bool EventSocket::IsAwaited() const {
	return connection && !isSlow && !connection->HasNews() && arrived.empty() && (state == State::Connecting || !answers.empty() || pings > 0);
}

void EventSocket::Stop() {
	for (const auto& socket : Living()) {
		socket->Close();
	}
	WebSocket::Finish();
}

// Takes one text in. False when there is none.
bool EventSocket::Step() {
	if (state == State::Pausing && Clock::RealSeconds() >= retryAt) {
		Retry();
	}
	if (!connection) {
		return false;
	}
	while (std::optional<std::string> text = connection->Take()) {
		arrived.emplace_back(Clock::RealSeconds() + Http::GetDelay(), std::move(*text));
	}
	if (arrived.empty() || arrived.front().first > Clock::RealSeconds()) {
		CheckHealth();
		return false;
	}
	heardAt = MachineSeconds();
	isSlow = false;
	const std::string text = std::move(arrived.front().second);
	arrived.pop_front();
	try {
		Take(text);
	} catch (const std::exception& problem) {
		Lose(std::string("The server sent something strange: ") + problem.what());
	}
	return true;
}

void EventSocket::Retry() {
	tries++;
	Raise("reconnect_attempt", Json::List({tries}));
	Raise("reconnecting", Json::List({tries}));
	if (state == State::Pausing) {
		Start();
	}
}

void EventSocket::CheckHealth() {
	double now = MachineSeconds();
	if (connection->IsOver()) {
		Lose(connection->Reason());
	} else if (state == State::Connecting && now > startedAt + options.connectTimeout) {
		Lose("The server doesn't answer");
	} else if (state == State::Connected && now > heardAt + pingInterval + pingTimeout) {
		Lose("The server fell silent");
	} else if (state == State::Connected && now > pingedAt + pingInterval) {
		pingedAt = now;
		Ping();
	}
}

void EventSocket::Lose(std::string reason) {
	bool wasConnected = state == State::Connected;
	connection = nullptr;
	answers.clear();
	double delay = std::min(options.reconnectDelay * std::pow(2, std::min(tries, 9)), std::max(LONGEST_DELAY, options.reconnectDelay));
	// With a generator of its own, since with a seed the game's random numbers must be the same on any network.
	double now = Clock::RealSeconds();
	retryAt = now + delay * RandomSource(uint64_t(now * 1e6)).Range(0.5f, 1.5f);
	state = State::Pausing;
	if (lastProblem != reason) { // a server may be away for hours
		lastProblem = reason;
		Log::Warning(Server(url) + ": " + reason);
	}
	Raise(wasConnected ? "disconnect" : "connect_error", Json::List({reason}));
}

void EventSocket::Raise(const std::string& event, const Json& arguments) {
	auto found = events.find(event);
	if (found != events.end()) {
		Event listeners = found->second; // a listener may call RemoveListeners
		listeners.Raise(arguments);
	}
}

// Each text begins with a digit for its kind. "2" is a ping, which the other side answers with "3".
void EventSocket::Take(std::string_view text) {
	char kind = text.empty() ? ' ' : text[0];
	std::string_view rest = text.substr(std::min<size_t>(text.size(), 1));
	switch (kind) {
		case '0': TakeHandshake(rest); break;
		case '1': Lose("The server ended the connection"); break;
		case '2': connection->Send("3" + std::string(rest)); break;
		case '3': pings--; break;
		case '6': break;
		case '4': TakePacket(rest); break;
		default: throw Error("a text of no known kind");
	}
}

void EventSocket::TakeHandshake(std::string_view text) {
	Json handshake = Json::Parse(text);
	pingInterval = handshake["pingInterval"].Double() / 1000;
	pingTimeout = handshake["pingTimeout"].Double() / 1000;
	if (pingInterval <= 0 || pingTimeout <= 0) {
		throw Error("a greeting without its times");
	}
}

// A packet is another digit for its kind, a number if it wants an answer or is one, and JSON.
void EventSocket::TakePacket(std::string_view packet) {
	char kind = packet.empty() ? ' ' : packet[0];
	std::string_view content = packet.substr(std::min<size_t>(packet.size(), 1));
	std::string_view number = content.substr(0, content.find_first_not_of("0123456789"));
	content.remove_prefix(number.size());
	switch (kind) {
		case '0': TakeConnected(); break;
		case '1':
			Close();
			Raise("disconnect", Json::List({"The server ended the connection"}));
			break;
		case '2': TakeEvent(Json::Parse(content), number); break;
		case '3': TakeAnswer(Json::Parse(content), number); break;
		case '4': {
			Json reason = Json::Parse(content);
			Close();
			Raise("error", Json::List({reason}));
			break;
		}
		case '5':
		case '6': Log::Warning(Server(url) + ": An event with bytes is left out"); break;
		default: throw Error("a packet of no known kind");
	}
}

void EventSocket::TakeConnected() {
	if (pingInterval <= 0) {
		throw Error("a welcome before the greeting");
	}
	if (state != State::Connecting) {
		return;
	}
	state = State::Connected;
	pingedAt = MachineSeconds();
	lastProblem.clear();
	int needed = std::exchange(tries, 0);
	if (needed > 0) {
		Raise("reconnect", Json::List({needed}));
	}
	if (IsConnected()) {
		Raise("connect", Json::List());
	}
}

void EventSocket::TakeEvent(const Json& list, std::string_view number) {
	std::string event = list[0].Text();
	if (!list[0].IsText() || OWN_EVENTS.contains(event)) {
		throw Error("an event without a proper name");
	}
	Json arguments = Json::List();
	for (size_t i = 1; i < list.Size(); i++) {
		arguments.Add(list[i]);
	}
	std::string answer = number.empty() ? "" : "43" + std::string(number) + "[]";
	std::shared_ptr<WebSocket> current = connection;
	Raise(event, arguments);
	if (!answer.empty() && current == connection) {
		connection->Send(answer);
	}
}

void EventSocket::TakeAnswer(const Json& list, std::string_view number) {
	auto found = answers.find(number);
	if (found == answers.end() || !list.IsList()) {
		throw Error("an answer to nothing");
	}
	Action<const Json&> onAnswer = std::move(found->second);
	answers.erase(found);
	Guard("answer", [&] { onAnswer(list); });
}
