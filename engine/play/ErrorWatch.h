#pragma once

#include "engine/core/Log.h"

#include <algorithm>
#include <mutex>
#include <string>
#include <vector>

// Hears the first error in the log, from whichever thread. For those who play the game by themselves.
class ErrorWatch {
public:
	using Judge = bool (*)(const LogMessage& message);
	static bool IsError(const LogMessage& message) {
		auto begins = [&](const std::string& note) { return message.text.starts_with(note); };
		return message.kind >= LogKind::Error && std::ranges::none_of(notes, begins);
	}
	// Some notes are written as errors, so that they are found in a player's log, though nothing is wrong. Told at start-up,
	// by their first words.
	static void AddNote(const std::string& note) { notes.push_back(note); }

	explicit ErrorWatch(Judge isBad = IsError) : isBad(isBad), number(Log::Subscribe([this](const LogMessage& message) { Hear(message); })) {}
	~ErrorWatch() { Log::Unsubscribe(number); }
	ErrorWatch(const ErrorWatch&) = delete;

	// Empty when there was none.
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
