#pragma once

// Developers' messages that are switched off. To see them, let these functions write to the log.
namespace DebugUtils {
	template <class Message>
	void Log(const Message&) {}

	// --- nothing calls these yet ---
	template <class Message>
	void LogError(const Message&) {}
	template <class Message>
	void LogErrorGreen(const Message&) {}
	template <class Message>
	void LogErrorTester(const Message&) {}
	template <class... Values>
	void LogErrorFormat(const char*, const Values&...) {}
	template <class Exception>
	void LogException(const Exception&) {}
}
