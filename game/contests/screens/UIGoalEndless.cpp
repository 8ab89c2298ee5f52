#include "game/contests/screens/UIGoalEndless.h"

REGISTER(UIGoalEndless)

void UIGoalEndless::OnShowAnimation() {
	groupCondition->SetActive(false);
	groupCondition->SetLocalPosition({-600, groupCondition->GetLocalPosition().y, 0});
	barConditon->SetLocalPosition({0, 200, 0});
	Tween::MoveLocalY(barConditon, 0, 0.6f).SetEase(Ease::InOutBack).OnComplete(this, &UIGoalEndless::ShowConditions);
}

void UIGoalEndless::ShowConditions() {
	groupCondition->SetActive(true);
	Tween::MoveLocalX(groupCondition, 0, 0.6f).SetEase(Ease::OutBack).OnComplete({this, [this] {
		Tween::DelayedCall(1.5f, {this, [this] { OnClickBtnClose(); }});
	}});
}

void UIGoalEndless::OnHideAnimation(Action<> onHideDone) {
	Tween::Fade(node->Get<CanvasGroup>(), 0, 0.3f);
	Tween::MoveLocalY(barConditon, 500, 0.3f).OnComplete({this, [this, onHideDone] {
		barConditon->SetActive(false);
		Base::OnHideAnimation(onHideDone);
	}});
}
