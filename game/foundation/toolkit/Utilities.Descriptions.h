#pragma once

#include "game/foundation/Utilities.Logs.h"

#include <optional>
#include <string>
#include <vector>

// More lines for developers, of the same values as in Utilities.Logs.h.
namespace QuillBarrow::Utilities {
	// "a | 1 | True"; nothing without values.
	template <class... Items>
	std::optional<std::string> CreateLogContent(const Items&... items) {
		return sizeof...(items) == 0 ? std::nullopt : std::optional(Strings::Join({LogText(items)...}, LOG_SEPARATOR));
	}
	template <class... Items>
	std::optional<std::string> CreateLogContent_Lines(const Items&... items) {
		return sizeof...(items) == 0 ? std::nullopt : std::optional(Strings::Join({LogText(items)...}, "\n"));
	}
	template <class Map>
	void LogDictionary(const Map& dic, const std::string& title = {}) {
		std::vector<std::string> lines;
		if (!title.empty()) {
			lines.push_back(title + "\n");
		}
		for (const auto& [key, value] : dic) {
			lines.push_back(LogText(key) + " - " + LogText(value) + "\n");
		}
		if (dic.empty()) {
			::Log::Error("LogDictionary - Dictionary is null!");
		} else {
			::Log::Info(Strings::Join(lines, "\n"));
		}
	}

	// --- lines in colour ---
	// These write their line only if the condition holds.
	template <class Message>
	void LogCondidion(const Message& msg) {
		LogBlue(msg);
	}
	template <class Message, class... Items>
	void LogCondidion(const Message& msg, bool condition, const Items&... items) {
		if (condition) {
			WriteLog(LogKind::Info, "blue", {LogText(msg), Strings::Join({LogText(items)...}, LOG_SEPARATOR)});
		}
	}
	template <class Message>
	void LogConditionPurple(const Message& msg) {
		LogPurple(msg);
	}
	template <class Message, class... Items>
	void LogConditionPurple(const Message& msg, bool condition, const Items&... items) {
		if (condition) {
			WriteLog(LogKind::Info, "purple", {LogText(msg), Strings::Join({LogText(items)...}, LOG_SEPARATOR)});
		}
	}

	// --- descriptions ---
	// A node's place, size and state; "null" without a node.
	std::string LogGameobject(const Node* go);
	void LogRootNameGo(const Node* go);
	// The functions that led to this call: "Class.Method, Class.Method, ".
	std::string BreakStackTrace(int start = 2, int count = -1);
	// The name of a member: GetVariableName("player.score") is "score".
	std::string GetVariableName(const std::string& expression);
}
