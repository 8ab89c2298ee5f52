#include "game/start/screens/AnimationLoading.h"

#include "engine/ui/Image.h"

REGISTER(AnimationLoading)

void AnimationLoading::OnEnable() {
	iconLoading->SetFillAmount(0);
	_tween = Tween::Fill(iconLoading, 1, timeLoad).SetEase(Ease::Linear).SetRealTime().SetLoops(-1);
}

void AnimationLoading::OnDisable() {
	_tween.Kill();
}
