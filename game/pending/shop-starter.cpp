#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/shop/StarterPackManager.h"
#include "game/shop/screens/BtnFailurePack.h"
#include "game/shop/screens/StarterPackBtn.h"
#include "game/shop/screens/StarterPackController.h"
#include "game/shop/screens/StarterPackFailure.h"
#include "game/ui/popups/UIConstants.h"

REGISTER(StarterPackController)
REGISTER(StarterPackBtn)
REGISTER(StarterPackFailure)
REGISTER(BtnFailurePack)

void StarterPackController::Init(const std::optional<StarterPackItemCfg>&, POPUP_SHOW_TYPE, STARTERPACK_TYPE) {}

bool StarterPackBtn::IsAvailable(int) {
	return false;
}

void StarterPackBtn::CountDown(int) {}
void StarterPackBtn::Show() {}

void StarterPackBtn::Hide() {
	node->SetActive(false);
}

void BtnFailurePack::CheckShowBtn() {
	node->SetActive(false);
}

std::optional<StarterPackItemCfg> StarterPackManager::GetCurrentPackData(int, STARTERPACK_TYPE&) {
	return {};
}

const char* StarterPackManager::GetPopupName(STARTERPACK_TYPE) {
	return UIConstants::UIStarterPack;
}

void StarterPackManager::IncreaseLevelPlayedCount(int) {}
void StarterPackManager::ResetLevelPlayedCount(int) {}
void StarterPackManager::ResetStarterPack(int) {}
void StarterPackManager::CheckPushNotification() {}
void StarterPackManager::CheckPushStarterPackV2() {}
void StarterPackManager::ResetShowPackFail() {}

bool StarterPackManager::CheckShowFailurePack(Action<>) {
	return false;
}

void StarterPackManager::IncreaseLevelFailCount(int) {}
void StarterPackManager::CountFail() {}
void StarterPackManager::ResetCountFail() {}
