#pragma once

// Developers' messages that are switched off. Their calls stay in the code, and do something once these functions do.
namespace DebugUtils {
	template <class Message>
	void Log(const Message&) {}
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
