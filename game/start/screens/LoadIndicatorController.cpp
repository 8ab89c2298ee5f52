#include "game/start/screens/LoadIndicatorController.h"

#include "engine/ui/Image.h"

REGISTER(LoadIndicatorController)

void LoadIndicatorController::OnEnable() {
	imgProgress->SetFillAmount(0);
	tw = Tween::Fill(imgProgress, 1, 1).SetRealTime().SetLoops(-1);
}

void LoadIndicatorController::OnDisable() {
	tw.Kill();
}
