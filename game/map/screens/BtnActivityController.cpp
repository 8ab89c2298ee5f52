#include "game/map/screens/BtnActivityController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

REGISTER(BtnActivityController)

void BtnActivityController::SetText(const std::string& text) {
	txtTimer->SetText(text);
}

void BtnActivityController::OnClickEvent(Action<> action) {
	btnClick->onClick.Clear();
	btnClick->onClick.Add(std::move(action));
}

void BtnActivityController::SetState(bool active) {
	btnClick->node->SetActive(active);
}
