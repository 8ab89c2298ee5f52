#include "game/shop/CoinPackManager.h"
#include "game/shop/GemPackManager.h"
#include "game/shop/StarterPackManager.h"
#include "game/shop/UIUtils.Shop.h"
#include "game/shop/screens/UINoAds.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

void CoinPackManager::Reset(int) {}
void GemPackManager::ResetPiggyBankCurrentData() {}
void StarterPackManager::ResetStarterPack(int) {}
void StarterPackManager::IncreaseLevelFailCount(int) {}

void UIUtils::OpenStoreTab(int mapId, STORE_TYPE tab, Action<> onCloseCb, bool showAll) {
	PopupManager::OpenPopupWindows(UIConstants::UIStore, {.args = StoreArgs{tab, mapId, showAll}, .onHideCallBack = std::move(onCloseCb)});
}

void UIUtils::OpenSmallIAP(int, int, Action<>) {
	VisitShopNotice([] {});
}

void StarterPackManager::IncreaseLevelPlayedCount(int) {}
void StarterPackManager::CountFail() {}
void StarterPackManager::ResetCountFail() {}
void GemPackManager::AddGemPackAmount() {}

REGISTER(UINoAds)
void StarterPackManager::SetLastRestaurantPlayed(int) {}
