#include "game/tour/screens/UIWorldTour.h"

#include "engine/ui/ListView.h"
#include "game/tour/WorldTourManager.h"
#include "game/tour/screens/UIWorldTourProgress.h"
#include "game/tour/screens/WorldTourChildItem.h"
#include "game/ui/effects/GetWorldPos.h"
#include "game/tutorials/TutorialActions.h"
#include "game/tutorials/TutorialMapManager.h"
#include "game/ui/popups/UIHelper.h"

// The first visit: both lists glide by, the help opens, and then a hand points at the first restaurant.

static const TutorialActions tourActions({
	{"world_tour_btn_play", TutorialTap::ANY, [] {
		if (UIWorldTour* screen = UIWorldTour::Instance) {
			screen->ClickChooseRest1();
		}
	}},
});

void UIWorldTour::CheckShowTut2() {
	const WorldTourEventData* event = WorldTourManager::event_data();
	if (event && !WorldTourManager::IsShowTut(event->id)) {
		StartRoutine(GlideAlong());
		WorldTourManager::SetShowTut(event->id);
		WorldTourManager::SetShowTutIntro();
	} else if (!WorldTourManager::IsShowTutIntro()) {
		OnClickBtnInfor();
		WorldTourManager::SetShowTutIntro();
	}
}

Routine UIWorldTour::GlideAlong() {
	constexpr float TIME_TO_ARRIVE = 2.5f;
	constexpr float TIME_AT_END = 1;
	constexpr float TIME_TO_GLIDE = 3;
	LockTouch();
	co_await RealSeconds(TIME_TO_ARRIVE);
	uiWorldTourProgress->ForceMoveScrollToEnd();
	scrollRect->SetLed(true);
	scrollRect->SetHorizontalPosition(1);
	const Action<float> glide(this, [this](float place) {
		scrollRect->SetHorizontalPosition(place);
		uiWorldTourProgress->scrollRect->SetHorizontalPosition(place);
	});
	Signal isBack;
	Tween::Value(1, 0, TIME_TO_GLIDE, glide).SetDelay(TIME_AT_END).SetRealTime().OnComplete(isBack);
	co_await isBack;
	scrollRect->SetLed(false);
	MoveToRow(1);
	co_await RealSeconds(1);
	UnLockTouch();
	OnClickBtnInfor({this, &UIWorldTour::CheckTutBubble});
}

void UIWorldTour::OnClickBtnInfor(Action<> callBack) {
	helpEventInfor->hideCallBack = std::move(callBack);
	helpEventInfor->Show();
}

void UIWorldTour::CheckTutBubble() {
	if (!TutorialMapManager::CheckHasTutWorldTour()) {
		return;
	}
	if (WorldTourChildItem* first = GetRow(1)) {
		first->tutRoot->Add<GetWorldPos>()->ConfigureName = "world_tour_item";
	}
	TutorialMapManager::ActiveTutorial();
}

void UIWorldTour::ClickChooseRest1() {
	if (WorldTourChildItem* first = GetRow(1)) {
		first->OnClickBtnChooseUnLock();
	}
}
