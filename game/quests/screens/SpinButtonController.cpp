#include "game/quests/screens/SpinButtonController.h"

#include "game/data/APIItemMapSupport.h"
#include "game/level/GameplayManager.h"
#include "game/map/screens/WorldMapController.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/quests/screens/SpiningManager.h"
#include "game/tutorials/TutorialActions.h"
#include "game/ui/popups/PopupManager.h"

#include <utility>

REGISTER(SpinButtonController)

static const TutorialActions spinButtonActions({
	{"show_spin_noti", TutorialTap::FOCUS, [] {
		if (SpinButtonController* badge = SpinButtonController::Instance()) {
			badge->ShowIconNoti();
		}
	}},
	{"hide_spin_noti", TutorialTap::FOCUS, [] {
		if (SpinButtonController* badge = SpinButtonController::Instance()) {
			badge->HideIconNoti();
		}
	}},
});

void SpinButtonController::OnEnable() {
	WorldMapController::onMapChangeEvent.Add(this, &SpinButtonController::OnMapChangeEvent);
	PopupManager::onAllPopupsClosed.Add(this, &SpinButtonController::ShowAgain);
}

void SpinButtonController::OnStart() {
	btnNotiSpin->onClick.Add(this, &SpinButtonController::OnClickBtnNotiSpin);
}

void SpinButtonController::OnDestroy() {
	hiding.Kill();
	Base::OnDestroy();
}

// Each restaurant has spins of its own.
void SpinButtonController::OnMapChangeEvent() {
	if (WorldMapUIController* buttons = WorldMapUIController::Instance()) {
		buttons->CheckShowBtnSpin();
		if (std::exchange(isLeading, false)) {
			buttons->SetViewBtnInGrid(buttons->btnSpin);
		}
	}
}

void SpinButtonController::CheckShowSpinNoti() {
	constexpr float SHOWN_FOR = 5;
	hiding.Kill();
	HideIconNoti();
	int previous = APIItemMapSupport::GetIdPreviousRest(Gameplay::GameplayManager::CurrentRestaurant);
	if (previous != -1 && !SpiningManager::IsMaxTimeSpin(previous)) {
		ShowIconNoti();
		isUnseen = true;
		hiding = Tween::DelayedCall(SHOWN_FOR, {this, [this] {
			isUnseen = !PopupManager::IsNoActivePopup();
			HideIconNoti();
		}});
	}
}

// Shows the badge once more when a popup covered it.
void SpinButtonController::ShowAgain() {
	if (isUnseen) {
		CheckShowSpinNoti();
	}
}

void SpinButtonController::ShowIconNoti() {
	objSpinNoti->SetActive(true);
}

void SpinButtonController::HideIconNoti() {
	objSpinNoti->SetActive(false);
}

void SpinButtonController::OnClickBtnNotiSpin() {
	isUnseen = false;
	HideIconNoti();
	if (WorldMapUIController* buttons = WorldMapUIController::Instance()) {
		isLeading = true;
		buttons->OnClickBtnPrevious();
	}
}
