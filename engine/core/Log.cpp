#include "engine/core/Log.h"

#include <boost/core/demangle.hpp>
#include <execinfo.h>

#include <cstdio>
#include <cstdlib>
#include <map>
#include <mutex>
#include <unordered_map>

namespace {
	std::recursive_mutex lock;
	std::map<int, std::function<void(const LogMessage&)>> listeners;
	int lastNumber = 0;
	bool quiet = false;

	std::string Readable(const char* symbol) {
		std::string text = symbol;
		size_t start = text.find('(');
		size_t end = text.find('+', start);
		if (start == std::string::npos || end == std::string::npos || end == start + 1) {
			return "";
		}
		return boost::core::demangle(text.substr(start + 1, end - start - 1).c_str());
	}

	std::string FindName(void* address) {
		char** symbols = backtrace_symbols(&address, 1);
		std::string name = symbols ? Readable(symbols[0]) : "";
		std::free(symbols);
		return name;
	}

	std::string CurrentStack() {
		// Finding a name takes as long as drawing a frame, and errors come from few places: each is sought only once.
		static std::mutex stackLock;
		static auto& names = *new std::unordered_map<void*, std::string>; // never freed: errors may come while the program ends
		void* frames[24];
		int count = backtrace(frames, 24);
		std::lock_guard guard(stackLock);
		std::string stack;
		for (int i = 2; i < count; i++) {
			auto [known, isNew] = names.try_emplace(frames[i]);
			if (isNew) {
				known->second = FindName(frames[i]);
			}
			if (!known->second.empty()) {
				stack += "\tat " + known->second + "\n";
			}
		}
		return stack;
	}
}

const char* Log::KindName(LogKind kind) {
	switch (kind) {
		case LogKind::Info: return "Log";
		case LogKind::Warning: return "Warning";
		case LogKind::Error: return "Error";
		case LogKind::Assertion: return "Assert";
		case LogKind::Exception: return "Exception";
	}
	return "";
}

void Log::Write(LogKind kind, std::string_view text, std::string_view stack) {
	std::lock_guard guard(lock);
	if (!quiet || kind != LogKind::Info) {
		std::fprintf(stderr, "%s: %.*s\n%.*s", KindName(kind), int(text.size()), text.data(), int(stack.size()), stack.data());
	}
	if (listeners.empty()) {
		return;
	}
	bool isSerious = kind != LogKind::Info && kind != LogKind::Warning;
	LogMessage message{kind, std::string(text), stack.empty() && isSerious ? CurrentStack() : std::string(stack)};
	auto current = listeners;
	for (auto& [number, listener] : current) {
		// An error of a listener must not end the function that has written the message.
		try {
			listener(message);
		} catch (const std::exception& error) {
			std::fprintf(stderr, "Exception: %s (in a listener of the log)\n", error.what());
		}
	}
}

void Log::Info(std::string_view text) {
	Write(LogKind::Info, text);
}

void Log::Warning(std::string_view text) {
	Write(LogKind::Warning, text);
}

void Log::Error(std::string_view text) {
	Write(LogKind::Error, text);
}

void Log::Exception(const std::exception& error, std::string_view origin) {
	auto* known = dynamic_cast<const ::Error*>(&error);
	std::string text = error.what();
	if (!origin.empty()) {
		text += " (in " + std::string(origin) + ")";
	}
	Write(LogKind::Exception, text, known ? known->Stack() : CurrentStack()); // others don't know where they come from
}

int Log::Subscribe(std::function<void(const LogMessage&)> listener) {
	std::lock_guard guard(lock);
	listeners[++lastNumber] = std::move(listener);
	return lastNumber;
}

void Log::Unsubscribe(int number) {
	std::lock_guard guard(lock);
	listeners.erase(number);
}

void Log::SetQuiet(bool value) {
	std::lock_guard guard(lock);
	quiet = value;
}

Error::Error(const std::string& message) : std::runtime_error(message), stack(CurrentStack()) {}
