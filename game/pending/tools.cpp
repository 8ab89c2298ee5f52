#include "game/tools/Cheat.h"
#include "game/tools/CheatManager.h"
#include "game/tools/CheatRestaurantManager.h"

namespace QuillBarrow {
	REGISTER(CheatManager)

	bool Cheat::Get(std::string_view) {
		return false;
	}

	int Cheat::Get(std::string_view, int normal) {
		return normal;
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

void CheatRestaurantManager::LoadUpgradeCheat(int, int, int, int, bool) {}
