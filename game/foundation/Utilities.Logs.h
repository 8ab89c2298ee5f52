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

	// One value as text, as in the messages of errors. A node shows its name.
	template <class Value>
	std::string LogText(const Value& value) {
		if constexpr (std::is_convertible_v<const Value&, const Node*>) {
			const Node* node = value;
			return node ? node->name : "null";
		} else {
			return GlobalQuills::ExceptionMan::ItemText(value);
		}
	}

	// "a | 1 | True"; nothing for an empty list.
	template <class List>
	std::optional<std::string> CreateLogContent_List(const List& items, bool isInline = true) {
		std::vector<std::string> texts;
		for (const auto& item : items) {
			texts.push_back(LogText(item));
		}
		return texts.empty() ? std::nullopt : std::optional(Strings::Join(texts, isInline ? LOG_SEPARATOR : "\n"));
	}

	// Lines in colour.
	void WriteLog(LogKind kind, const char* color, const std::vector<std::string>& items);

#define COLOURED_LOG(Name, kind, color) \
	template <class Message, class... Items> \
	void Name(const Message& msg, const Items&... items) { \
		WriteLog(kind, color, {LogText(msg), LogText(items)...}); \
	}
	COLOURED_LOG(LogBlue, LogKind::Info, "blue")
	COLOURED_LOG(LogGreen, LogKind::Info, "green")

	// "Done title!"
	void WarningDone(const std::string& title = {});

	// --- nothing calls these yet ---
	COLOURED_LOG(Log, LogKind::Info, "blue")
	COLOURED_LOG(LogOrange, LogKind::Info, "orange")
	COLOURED_LOG(LogPurple, LogKind::Info, "purple")
	COLOURED_LOG(LogPink, LogKind::Info, "FUCHSIA")
	COLOURED_LOG(LogWarning, LogKind::Warning, nullptr)
	COLOURED_LOG(LogError, LogKind::Error, nullptr)
#undef COLOURED_LOG
}
