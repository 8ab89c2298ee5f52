#include "game/quests/APIUserTrophyManager.h"

REGISTER_RESULT(APIUserTrophyGetResult, "user_trophy_get")

void APIUserTrophyGetResult::Read(const Json&) {
	APIUserTrophyManager::listUserTrophy = dataJArray;
}

void APIUserTrophyManager::GetPlayerTrophy(Action<> onloaded, Action<>) {
	if (!dicPlayerTrophy) {
		dicPlayerTrophy.emplace();
	}
	onloaded();
}

void APIUserTrophyManager::ParseJArrayToDic() {
	dicPlayerTrophy.emplace();
	for (const Json& trophies : listUserTrophy.Items()) {
		dicPlayerTrophy->emplace(trophies["rest_id"].Int(), trophies);
	}
}

Json APIUserTrophyManager::GetTrophyByRest(int idRest) {
	if (dicPlayerTrophy && dicPlayerTrophy->contains(idRest)) {
		return dicPlayerTrophy->at(idRest);
	}
	return Json::Object();
}
