#pragma once

#include "game/foundation/GameEvent.h"

#include <string>

// The customer support: a chat with the people who can help.
class AIHelpServiceManager {
public:
	static inline bool aiHelpInited = false;  // there is somebody to ask
	static inline bool hasNewMessage = false; // not read yet
	static inline GameEvent<> onAiHelpNewMsg;   // that has changed
	// Connects with them. May raise an error.
	static void DoInit();
	// What a help button does: new messages come first, then the frequent questions, or only one section of them.
	static void OpenSupport(const std::string& faqId = {});
	static void ShowConversationWithConfig();
	static void ShowFAQsWithConfig();
	// One section of the frequent questions.
	static void ShowFAQsWithConfig1(const std::string& faqId);
	// All messages count as read.
	static void Reset();
};
