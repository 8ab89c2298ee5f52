#include "game/economy/screens/UIInfinityHeart.h"

#include "game/economy/HeartController.h"
#include "game/foundation/MonoExtensions.h"

REGISTER(UIInfinityHeart)

void UIInfinityHeart::InitBtnEvents() {
	btnOk->onClick.Add(this, &UIInfinityHeart::OnClickBtnClose);
}

void UIInfinityHeart::UpdateUI() {
	MonoExtensions::InvokeRepeatingSafe(this, &UIInfinityHeart::ShowTime, 0, 1);
}

void UIInfinityHeart::ShowTime() {
	HeartController::OnCountTimeHeart(txtTime, HeartController::GetTotalTimeRemainInfinity());
}
