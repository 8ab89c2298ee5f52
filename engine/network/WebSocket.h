#pragma once

#include "engine/network/Http.h"

#include <memory>
#include <optional>
#include <string>

// One connection to a WebSocket server, for EventSocket: texts go there and come back. It never blocks: everything moves
// on while Step runs. Main thread only.
class WebSocket {
public:
	// Begins to connect. The address begins with ws, wss, http or https; the server's certificate is always checked.
	WebSocket(const std::string& url, const HttpOptions::Pairs& headers);
	// What is still to be sent is sent in the background, then the server hears a goodbye.
	~WebSocket();
	WebSocket(const WebSocket&) = delete;
	WebSocket& operator=(const WebSocket&) = delete;

	void Send(std::string text);
	// The next text that has arrived, if any.
	std::optional<std::string> Take();

	// Nothing more will arrive than what is still to be taken.
	bool IsOver() const;
	// Why it is over: "Connection refused".
	const std::string& Reason() const;
	// There is something to take, or it is over.
	bool HasNews() const;

	// Lets all connections send and receive. Waits so many seconds for something to happen.
	static void Step(double patience = 0);
	// Gives all goodbyes a moment to get through.
	static void Finish();

	struct Connection;

private:
	std::shared_ptr<Connection> connection;
};
