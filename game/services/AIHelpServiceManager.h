#pragma once

#include <string>

// The customer support: a chat with the people who can help.
class AIHelpServiceManager {
public:
	static inline bool hasNewMessage = false; // not read yet
	static void ShowConversationWithConfig();
	// One section of the frequent questions.
	static void ShowFAQsWithConfig1(const std::string& faqId);
	// All messages count as read.
	static void Reset();
};
