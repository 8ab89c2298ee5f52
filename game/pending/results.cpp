#include "game/results/WarningPopupBaseController.h"

REGISTER(WarningPopupBaseController)

void WarningPopupBaseController::Setups() {}
void WarningPopupBaseController::SetupWithoutFocus() {}
void WarningPopupBaseController::HideReason() {}
void WarningPopupBaseController::ShowFocusAnim() {}
void WarningPopupBaseController::UpdateGems() {}
