#include "game/upgrades/screens/UpgradeBtnController.h"

#include "engine/motion/Tween.h"

REGISTER(UpgradeBtnController)

void UpgradeBtnController::OnCreate() {
	btnComponent = node->Get<Button>();
}

void UpgradeBtnController::Init(Action<> callBack) {
	btnComponent->onClick.Clear();
	btnComponent->onClick.Add(this, [this, callBack] {
		Select();
		callBack();
	});
}

void UpgradeBtnController::Select() {
	btnComponent->SetSprite(sprBGSelect);
	btnComponent->SetInteractable(false);
	Tween::Scale(node, 1, 0.5f).SetEase(Ease::OutBack);
}

void UpgradeBtnController::Dis() {
	btnComponent->SetSprite(sprBGDis);
	btnComponent->SetInteractable(true);
}

void UpgradeBtnController::DisableClick() {
	btnComponent->SetInteractable(false);
}

void UpgradeBtnController::SetRedNote(bool active) {
	redNote->SetActive(active);
}
