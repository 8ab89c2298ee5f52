#include "game/quests/screens/UIStarGiftBoxClaim.h"

#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/level/GameplayManager.h"
#include "game/quests/screens/StarGiftBoxController.h"

REGISTER(UIStarGiftBoxClaim)

static bool IsFirstWin() {
	DataManager* data = DataManager::Instance();
	return Gameplay::GameplayManager::CurrentRestaurant == 1 && data->GetRestaurantLevels(1) == 1 && data->GetDataRes(1)->GetStars() == 1;
}

void UIStarGiftBoxClaim::SetStartPos(Vector3 worldPos) {
	objMove->SetPosition(worldPos);
}

void UIStarGiftBoxClaim::OnStart() {
	Base::OnStart();
	btnTut->onClick.Add(this, &UIStarGiftBoxClaim::OnClickBtnTut);
}

// Without the usual animation: the popup is there at once.
void UIStarGiftBoxClaim::OnShowAnimation() {
	FinishShowing();
	StarGiftBoxController* bar = StarGiftBoxController::Instance();
	isHasTut = IsFirstWin() && bar;
	objTut->SetActive(isHasTut);
	if (isHasTut) {
		bar->ShowTutFocus();
	}
	flareStar->SetActive(false);
	Tween::DelayedCall(0.5f, this, &UIStarGiftBoxClaim::FlyStar);
}

void UIStarGiftBoxClaim::FlyStar() {
	StarGiftBoxController* bar = StarGiftBoxController::Instance();
	Vector3 end = bar ? bar->GetStarPos() : objMove->GetPosition();
	Tween::Rotate(objMove, 360, 2);
	Tween::Move(objMove, end, 0.7f).OnComplete(this, &UIStarGiftBoxClaim::OnArrived);
}

void UIStarGiftBoxClaim::OnArrived() {
	flareStar->SetPosition(objMove->GetPosition());
	flareStar->SetActive(true);
	objMove->SetActive(false);
	if (StarGiftBoxController* bar = StarGiftBoxController::Instance()) {
		bar->ShowFxStarClaim();
	}
	Tween::DelayedCall(0.5f, this, [this] {
		flyFinish = true;
		if (isHasTut) {
			StarGiftBoxController::Instance()->SetCurrentStar();
		} else {
			OnClickBtnClose();
		}
	});
}

void UIStarGiftBoxClaim::OnClickBtnTut() {
	if (StarGiftBoxController* bar = StarGiftBoxController::Instance()) {
		bar->HideTutFocus();
	}
	if (flyFinish) {
		OnClickBtnClose();
	} else {
		objTut->SetActive(false);
		isHasTut = false;
	}
}
