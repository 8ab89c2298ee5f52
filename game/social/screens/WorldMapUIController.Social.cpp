#include "engine/ui/Button.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableGlobal.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/social/screens/BtnSocialController.h"
#include "game/tutorials/TutorialActions.h"

// The button appears with the restaurant in which teams open, and first tells at which level that is. Without a server there is none.
void WorldMapUIController::UpdateSocialButton() {
	bool isUnlocked = GameUtils::IsRestaurantUnLocked(GameConfigManager::GetGlobal().socialCfg.RestID);
	btnSocialController->node->SetActive(isUnlocked && GameUtils::HasServer());
}

void WorldMapUIController::OnClickButtonSocial(bool isShowPopupList, bool openFromDailyQuest) {
	if (auto* button = btnSocialController->node->Get<BtnSocialController>()) {
		button->OnClickBtnSocial(isShowPopupList, openFromDailyQuest);
	}
}

static void OpenTeams(bool isShowPopupList) {
	if (WorldMapUIController* buttons = WorldMapUIController::Instance()) {
		buttons->OnClickButtonSocial(isShowPopupList);
	}
}

static const TutorialActions socialActions({
	{"click_social", TutorialTap::FOCUS, [] { OpenTeams(false); }},
	{"click_social", TutorialTap::BESIDE, [] { OpenTeams(true); }},
});
