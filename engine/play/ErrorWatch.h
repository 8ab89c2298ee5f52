#pragma once

#include "engine/core/Log.h"

#include <mutex>
#include <string>

// Hears the first error in the log, from whichever thread. For those who play the game by themselves.
class ErrorWatch {
public:
	using Judge = bool (*)(const LogMessage& message);
	static bool IsError(const LogMessage& message) { return message.kind >= LogKind::Error; }

	explicit ErrorWatch(Judge isBad = IsError) : isBad(isBad), number(Log::Subscribe([this](const LogMessage& message) { Hear(message); })) {}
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
		if (isBad(message) && first.empty()) {
			first = message.text;
		}
	}
	const Judge isBad;
	std::mutex lock;
	std::string first;
	int number;
};
