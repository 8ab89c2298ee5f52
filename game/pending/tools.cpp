#include "game/tools/Cheat.h"
#include "game/tools/CheatManager.h"
#include "game/tools/CheatRestaurantManager.h"
#include "game/tools/DebugGo.h"
#include "game/tools/Hero.h"
#include "game/tools/StatsMan.h"

namespace QuillBarrow {
	REGISTER(CheatManager)
	REGISTER(StatsMan)

	bool Cheat::Get(std::string_view) {
		return false;
	}

	bool CheatManager::IsActive(CHEAT_TAG) {
		return false;
	}

	float CheatManager::GetValue(CHEAT_TAG, float normal) {
		return normal;
	}

	int CheatManager::GetValue(CHEAT_TAG, int normal) {
		return normal;
	}

	std::string CheatManager::GetValue(CHEAT_TAG, const std::string& normal) {
		return normal;
	}
}

namespace Gameplay {
	REGISTER(DebugGo)
	REGISTER(Hero)
}

void CheatRestaurantManager::LoadUpgradeCheat(int, int, int, int, bool) {}
