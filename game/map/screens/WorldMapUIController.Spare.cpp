#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "game/ads/WatchAdManager.h"
#include "game/economy/APILollipopSupport.h"
#include "game/map/screens/WorldMapUIController.h"

void WorldMapUIController::ScrollToBtnStarterPackFail() {
	SetViewBtnInGrid(starterPackBtn);
}

void WorldMapUIController::ScrollToBtnSpeicalOffer() {
	SetViewBtnInGrid(specialOfferButton);
}

// Not at once: the buttons first find out whether they are shown.
void WorldMapUIController::SetViewBtnScroll() {
	Tween::DelayedCall(0.2f, {this, [this] {
		if (WatchAdManager::CanWatchAd()) {
			SetViewBtnInGrid(btnWatchAds);
		}
		if (!APILollipopSupport::HasTimeLollipop()) {
			SetViewBtnInGrid(btnLolliPop);
		}
	}});
}
