#pragma once

// The codes of places in the game, as analytics knows them: scenes and the tabs of screens. Popups have codes of their own.
struct GamePosition {
	static constexpr const char* SCENE_DOWNLOAD_DATA = "S1";
	static constexpr const char* SCENE_MAP = "S2";
	static constexpr const char* SCENE_GAMEPLAY = "S3";
	static constexpr const char* IAP_GEM_TAB = "TA";
	static constexpr const char* IAP_BOOST_TAB = "TB";
	static constexpr const char* IAP_BUNDLE_TAB = "TC";
	static constexpr const char* UPGRADE_INGREDIENT_TAB = "TF";
	static constexpr const char* UPGRADE_MACHINE_TAB = "TG";
	static constexpr const char* SOCIAL_CREATE_TEAM_TAB = "TH";
	static constexpr const char* SOCIAL_CHAT_TAB = "TK";
	static constexpr const char* SOCIAL_JOIN_TEAM_TAB = "TL";
	static constexpr const char* SOCIAL_TOP_TEAM_TAB = "TM";
	static constexpr const char* SOCIAL_FRIEND_TAB = "TN";
	static constexpr const char* SOCIAL_MY_TEAM_TAB = "TO";
	static constexpr const char* EVENT_LEADERBOAD_BEST_SCORE_TAB = "TP";
	static constexpr const char* EVENT_LEADERBOAD_TOTAL_SCORE_TAB = "TQ";
	static constexpr const char* EVENT_LEADERBOAD_TEAM_SCORE_TAB = "TR";
	static constexpr const char* SOCIAL_GUILD_QUEST_TAB = "TS";

	// --- nothing calls these yet ---
	static constexpr const char* ACHIEVEMENT_TAB = "TD";
	static constexpr const char* DAILY_TASK_TAB = "TE";
};
