#pragma once

#include "game/foundation/SingletonPersistent.h"

// What developers can change about the game while they test it.
enum class CHEAT_TAG : int {
	CURRENT_REST,
	CURRENT_LEVEL,
	CURRENT_STAGE,
	BUBBLE_WAIT_TIME,  // seconds that an order waits
	LEVEL_TIME,        // seconds
	COMBO_TIME,        // seconds
	HALF_CUSTOMERS,    // on or off
	UPGRADE_INDEX,     // of the upgrade that the text names; from 0
	MULTI_SPINE_TIME,  // how much faster the kitchen works
	QUICKSILVER,
	UPGRADE_INDEX_2,   // of another upgrade
	FINISH_TUTORIAL,
	MULTI_COIN_COLLECT, // how much more is earned
	UPGRADE_INDEX_3,
	_COUNT,
};

namespace QuillBarrow {
	// The values of those changes, on developers' devices only. Whoever reads one gives the normal value:
	//
	//	float seconds = CheatManager::GetValue(CHEAT_TAG::COMBO_TIME, config.comboTime);
	class CheatManager : public SingletonPersistent<CheatManager> {
		COMPONENT(CheatManager, SingletonPersistent<CheatManager>)
	public:
		static bool IsActive(CHEAT_TAG tag);
		static float GetValue(CHEAT_TAG tag, float normal);
		static int GetValue(CHEAT_TAG tag, int normal);
		static std::string GetValue(CHEAT_TAG tag, const std::string& normal);
	};
}
