#pragma once

// The customer support: a chat with the people who can help.
class AIHelpServiceManager {
public:
	static void ShowConversationWithConfig();
};
