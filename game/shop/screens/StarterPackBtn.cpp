#include "game/shop/screens/StarterPackBtn.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/data/GameUtils.Texts.h"
#include "game/level/GameplayManager.h"
#include "game/shop/OfferTimes.h"
#include "game/shop/StarterPackManager.h"
#include "game/shop/screens/StarterPackController.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(StarterPackBtn)

void StarterPackBtn::OnStart() {
	node->Get<Button>()->onClick.Add(this, &StarterPackBtn::OnClickBtnStarterPack);
}

void StarterPackBtn::Refresh() {
	int resId = Gameplay::GameplayManager::CurrentRestaurant;
	STARTERPACK_TYPE pack;
	bool isRunning = StarterPackManager::IsRunning(resId, pack);
	node->SetActive(isRunning);
	if (isRunning) {
		txtTime->SetText(GameUtils::GetTimeStringMapBtn(OfferTimes::GetSecondsUntil(StarterPackManager::GetCounDown(resId, pack))));
	}
}

void StarterPackBtn::OnClickBtnStarterPack() {
	AudioManager::PlaySoundBtn();
	int resId = Gameplay::GameplayManager::CurrentRestaurant;
	STARTERPACK_TYPE pack;
	if (!StarterPackManager::IsRunning(resId, pack)) {
		return;
	}
	PopupManager::OpenPopupWindows(StarterPackManager::GetPopupName(pack), {.onLoaded = [resId, pack](UIPopWindows* popup) {
		if (auto* offer = dynamic_cast<StarterPackController*>(popup)) {
			offer->Init(StarterPackManager::FindDataForStarterPack(resId, pack), POPUP_SHOW_TYPE::CLICK_OPEN, pack);
		}
	}});
}
