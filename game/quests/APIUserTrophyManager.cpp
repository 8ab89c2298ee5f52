#include "game/quests/APIUserTrophyManager.h"

void APIUserTrophyManager::GetPlayerTrophy(Action<> onloaded, Action<>) {
	onloaded();
}

Json APIUserTrophyManager::GetTrophyByRest(int idRest) {
	auto trophies = dicPlayerTrophy.find(idRest);
	return trophies == dicPlayerTrophy.end() ? Json::Object() : trophies->second;
}

// --- nothing calls these yet ---

void APIUserTrophyManager::ParseJArrayToDic() {
	dicPlayerTrophy.clear();
	for (const Json& trophies : listUserTrophy.Items()) {
		dicPlayerTrophy.emplace(trophies["rest_id"].Int(), trophies);
	}
}

REGISTER_RESULT(APIUserTrophyGetResult, "user_trophy_get")

void APIUserTrophyGetResult::Read(const Json&) {
	APIUserTrophyManager::listUserTrophy = dataJArray;
}
