#include "game/quests/screens/WinningStreakDropDown.h"

#include "game/quests/WinningStreakManager.h"
#include "game/quests/screens/WinningStreakController.h"

REGISTER(WinningStreakDropDown)

void WinningStreakDropDown::OnEnable() {
	btnInfor->onClick.Clear();
	btnInfor->onClick.Add(this, &WinningStreakDropDown::OnClickBtnInfor);
}

void WinningStreakDropDown::ShowEffectLevelGoal() {
	if (WinningStreakManager::GetNextCoinBonus() > 0) {
		DropIn({this, &WinningStreakDropDown::OnClickBtnInfor});
	}
}

void WinningStreakDropDown::ShowEffectWin() {
	root->node->SetActive(WinningStreakManager::GetNextCoinBonus() > 0);
}

void WinningStreakDropDown::ShowEffectLose() {
	int percent = WinningStreakManager::GetCoinBonusBefore();
	if (!WinningStreakManager::EnableFeature() || percent <= 0) {
		return;
	}
	DropIn({this, [this, percent] {
		constexpr float UNTIL_NOTHING_IS_LEFT = 1.4f;
		Tween::DelayedCall(1, {this, [this, percent] { root->PlayLost(percent); }});
		Tween::Scale(root->node, 0, 0.25f).SetDelay(1 + UNTIL_NOTHING_IS_LEFT).SetEase(Ease::InBack);
	}});
	root->SetPercent(percent);
}

void WinningStreakDropDown::DropIn(Action<> onArrived) {
	constexpr float above = 100;
	constexpr float place = 10;
	root->node->SetLocalPosition({0, above, 0});
	root->node->SetActive(true);
	Tween::MoveLocalY(root->node, place, 0.5f).SetEase(Ease::OutBack).OnComplete(std::move(onArrived));
}

void WinningStreakDropDown::OnClickBtnInfor() {
	hide.Kill();
	bubbleInfor->SetActive(!bubbleInfor->IsActive());
	if (bubbleInfor->IsActive()) {
		hide = Tween::DelayedCall(1.5f, {this, [this] { bubbleInfor->SetActive(false); }});
	}
}
