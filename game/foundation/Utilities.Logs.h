#pragma once

#include "engine/core/Log.h"
#include "engine/core/Node.h"
#include "engine/values/Strings.h"
#include "game/foundation/ExceptionMan.h"

#include <optional>
#include <string>
#include <vector>

// One-line texts from lists of values, for errors and for developers who follow what the game does:
//
//	Utilities::LogGreen("served", dish, seconds);      // served | burger | 2.5
//
// Values are texts, numbers, flags, dates, nodes, and nullptr for something that is missing.
namespace QuillBarrow::Utilities {
	inline constexpr const char* LOG_SEPARATOR = " | ";

	// As in the messages of errors. Nodes show their names.
	template <class Value>
	std::string LogText(const Value& value) {
		if constexpr (std::is_convertible_v<const Value&, const Node*>) {
			const Node* node = value;
			return node ? node->name : "null";
		} else {
			return GlobalQuills::ExceptionMan::ItemText(value);
		}
	}

	// "a | 1 | True"; nothing without values.
	template <class... Items>
	std::optional<std::string> CreateLogContent(const Items&... items) {
		return sizeof...(items) == 0 ? std::nullopt : std::optional(Strings::Join({LogText(items)...}, LOG_SEPARATOR));
	}
	template <class... Items>
	std::optional<std::string> CreateLogContent_Lines(const Items&... items) {
		return sizeof...(items) == 0 ? std::nullopt : std::optional(Strings::Join({LogText(items)...}, "\n"));
	}
	template <class List>
	std::optional<std::string> CreateLogContent_List(const List& items, bool isInline = true) {
		std::vector<std::string> texts;
		for (const auto& item : items) {
			texts.push_back(LogText(item));
		}
		return texts.empty() ? std::nullopt : std::optional(Strings::Join(texts, isInline ? LOG_SEPARATOR : "\n"));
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
	void WriteLog(LogKind kind, const char* color, const std::vector<std::string>& items);

#define COLOURED_LOG(Name, kind, color) \
	template <class Message, class... Items> \
	void Name(const Message& msg, const Items&... items) { \
		WriteLog(kind, color, {LogText(msg), LogText(items)...}); \
	}
	COLOURED_LOG(Log, LogKind::Info, "blue")
	COLOURED_LOG(LogBlue, LogKind::Info, "blue")
	COLOURED_LOG(LogGreen, LogKind::Info, "green")
	COLOURED_LOG(LogOrange, LogKind::Info, "orange")
	COLOURED_LOG(LogPurple, LogKind::Info, "purple")
	COLOURED_LOG(LogPink, LogKind::Info, "FUCHSIA")
	COLOURED_LOG(LogWarning, LogKind::Warning, nullptr)
	COLOURED_LOG(LogError, LogKind::Error, nullptr)
#undef COLOURED_LOG

	// Only if the condition holds.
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
	void WarningDone(const std::string& title = {});
	// Its place, size and state; "null" without one.
	std::string LogGameobject(const Node* go);
	void LogRootNameGo(const Node* go);
	// Who called this: "Class.Method, Class.Method, ".
	std::string BreakStackTrace(int start = 2, int count = -1);
	// The name of a member: GetVariableName("player.score") is "score".
	std::string GetVariableName(const std::string& expression);
}
