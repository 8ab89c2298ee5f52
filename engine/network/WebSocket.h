#pragma once

#include "engine/network/Http.h"

#include <memory>
#include <optional>
#include <string>

// One connection to a WebSocket server, over which texts go there and back. Only for EventSocket. Nothing here waits for the
// network: Step sends and receives what it can. Main thread only.
class WebSocket {
public:
	// Begins to connect. The address begins with ws, wss, http or https; the server's certificate is always checked.
	WebSocket(const std::string& url, const HttpOptions::Pairs& headers);
	// Leaves the connection open in the background until all texts are sent, then says goodbye to the server.
	~WebSocket();
	WebSocket(const WebSocket&) = delete;
	WebSocket& operator=(const WebSocket&) = delete;

	void Send(std::string text);
	// The next text that has arrived, if any.
	std::optional<std::string> Take();

	// Whether the connection has ended. Texts that have arrived before can still be taken.
	bool IsOver() const;
	// Why the connection has ended: "Connection refused".
	const std::string& Reason() const;
	// Whether there is a text to take, or the connection has ended.
	bool HasNews() const;

	// Lets all connections send and receive. Waits so many seconds for something to happen.
	static void Step(double patience = 0);
	// Gives all goodbyes a moment to get through.
	static void Finish();

	struct Connection;

private:
	std::shared_ptr<Connection> connection;
};
