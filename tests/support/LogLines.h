#pragma once

#include "engine/core/Log.h"

#include <string>
#include <vector>

// Collects the log's warnings and errors while it lives.
class LogLines {
public:
	LogLines() {
		number = Log::Subscribe([this](const LogMessage& message) {
			if (message.kind != LogKind::Info) {
				lines.push_back(message.text);
			}
		});
	}
	~LogLines() { Log::Unsubscribe(number); }
	LogLines(const LogLines&) = delete;
	LogLines& operator=(const LogLines&) = delete;

	size_t Count() const { return lines.size(); }
	// All of them, one below the other.
	std::string Text() const {
		std::string text;
		for (const std::string& line : lines) {
			text += line + "\n";
		}
		return text;
	}
	// How many of them hold this text.
	size_t Count(const std::string& text) const {
		size_t count = 0;
		for (const std::string& line : lines) {
			count += line.find(text) != std::string::npos ? 1 : 0;
		}
		return count;
	}

private:
	int number = 0;
	std::vector<std::string> lines;
};
