#pragma once

#include "engine/core/Log.h"

#include <mutex>
#include <string>

// Hears the first error in the log, from whichever thread. For those who play the game by themselves.
class ErrorWatch {
public:
	// Or what is less bad.
	explicit ErrorWatch(LogKind least = LogKind::Error) : least(least), number(Log::Subscribe([this](const LogMessage& message) { Hear(message); })) {}
	~ErrorWatch() { Log::Unsubscribe(number); }
	ErrorWatch(const ErrorWatch&) = delete;

	// Empty when there was none.
	std::string Get() {
		std::lock_guard hold(lock);
		return first;
	}

private:
	void Hear(const LogMessage& message) {
		std::lock_guard hold(lock);
		if (message.kind >= least && first.empty()) {
			first = message.text;
		}
	}
	const LogKind least;
	std::mutex lock;
	std::string first;
	int number;
};
