#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

// The engine's log: one line for each message, to the console and to whoever subscribed.
// Messages may come from any thread.
enum class LogKind { Info, Warning, Error, Assertion, Exception };

struct LogMessage {
	LogKind kind;
	std::string text;
	std::string stack; // of errors and worse; empty for the rest
};

namespace Log {
	void Info(std::string_view text);
	void Warning(std::string_view text);
	void Error(std::string_view text);
	void Exception(const std::exception& error, std::string_view origin);
	void Write(LogKind kind, std::string_view text, std::string_view stack = {});

	// Calls the function for every message from now on, on the thread that wrote it. Returns a number for Unsubscribe.
	int Subscribe(std::function<void(const LogMessage&)> listener);
	void Unsubscribe(int number);

	// The name of a kind as the log shows it: "Error".
	const char* KindName(LogKind kind);
	// Only warnings and worse reach the console.
	void SetQuiet(bool quiet);
}

// An error that knows where it was thrown. Ends the current callback; the engine logs it and goes on.
class Error : public std::runtime_error {
public:
	explicit Error(const std::string& message);
	const std::string& Stack() const { return stack; }

private:
	std::string stack;
};

// Runs one callback of the game. An exception ends only that callback and is logged with its origin. True when it went well.
template <class Function>
bool Guard(std::string_view origin, Function&& function) {
	try {
		function();
		return true;
	} catch (const std::exception& error) {
		Log::Exception(error, origin);
		return false;
	}
}
