#pragma once

#include "engine/core/Log.h"
#include "engine/core/Node.h"
#include "engine/values/Format.h"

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

	inline std::string LogText(std::nullptr_t) { return "null"; }
	inline std::string LogText(const Node* node) { return node ? node->name : "null"; }
	inline std::string LogText(const char* text) { return text ? text : "null"; }
	template <class Value>
	std::string LogText(const Value& value) {
		if constexpr (std::is_convertible_v<const Value&, const Node*>) {
			return LogText(static_cast<const Node*>(value));
		} else {
			return ToText(FormatValue(FormatArgument(value)));
		}
	}
	std::string JoinLog(const std::vector<std::string>& items, const std::string& separator);

	// "a | 1 | True"; nothing without values.
	template <class... Items>
	std::optional<std::string> CreateLogContent(const Items&... items) {
		return sizeof...(items) == 0 ? std::nullopt : std::optional(JoinLog({LogText(items)...}, LOG_SEPARATOR));
	}
	template <class... Items>
	std::optional<std::string> CreateLogContent_Lines(const Items&... items) {
		return sizeof...(items) == 0 ? std::nullopt : std::optional(JoinLog({LogText(items)...}, "\n"));
	}
	template <class List>
	std::optional<std::string> CreateLogContent_List(const List& items, bool isInline = true) {
		std::vector<std::string> texts;
		for (const auto& item : items) {
			texts.push_back(LogText(item));
		}
		return texts.empty() ? std::nullopt : std::optional(JoinLog(texts, isInline ? LOG_SEPARATOR : "\n"));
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
			::Log::Info(JoinLog(lines, "\n"));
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
			WriteLog(LogKind::Info, "blue", {LogText(msg), JoinLog({LogText(items)...}, LOG_SEPARATOR)});
		}
	}
	template <class Message>
	void LogConditionPurple(const Message& msg) {
		LogPurple(msg);
	}
	template <class Message, class... Items>
	void LogConditionPurple(const Message& msg, bool condition, const Items&... items) {
		if (condition) {
			WriteLog(LogKind::Info, "purple", {LogText(msg), JoinLog({LogText(items)...}, LOG_SEPARATOR)});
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
