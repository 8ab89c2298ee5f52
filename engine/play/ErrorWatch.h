#pragma once

#include "engine/core/Log.h"

#include <algorithm>
#include <mutex>
#include <string>
#include <vector>

// Remembers the first error in the log, from any thread. RestlessPlayer and tests end with it.
class ErrorWatch {
public:
	using Judge = bool (*)(const LogMessage& message);
	static bool IsError(const LogMessage& message) {
		auto begins = [&](const std::string& note) { return message.text.starts_with(note); };
		return message.kind >= LogKind::Error && std::ranges::none_of(notes, begins);
	}
	// Adds a message that isn't taken for an error, by its first words. Some are logged as errors only to be found easily in a
	// player's log. Called at start-up.
	static void AddNote(const std::string& note) { notes.push_back(note); }

	explicit ErrorWatch(Judge isBad = IsError) : isBad(isBad), number(Log::Subscribe([this](const LogMessage& message) { Hear(message); })) {}
	~ErrorWatch() { Log::Unsubscribe(number); }
	ErrorWatch(const ErrorWatch&) = delete;

	// The first error; empty when there was none.
	std::string Get() {
		std::lock_guard hold(lock);
		return first;
	}

private:
	static inline std::vector<std::string> notes;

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
