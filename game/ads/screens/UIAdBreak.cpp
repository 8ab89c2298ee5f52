#include "game/ads/screens/UIAdBreak.h"

#include "engine/core/Node.h"
#include "engine/device/Ads.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"

REGISTER(UIAdBreak)

void UIAdBreak::OnCreate() {
	Ads::onBreak.Add(this, &UIAdBreak::Show);
	btnStage->onClick.Add(Ads::Click);
	btnClose->onClick.Add(Ads::Close);
}

void UIAdBreak::Show(float seconds) {
	Tween::KillAll(imgTime);
	screen->SetActive(seconds > 0);
	if (seconds > 0) {
		imgTime->SetFillAmount(0);
		Tween::Fill(imgTime, 1, seconds).SetEase(Ease::Linear);
	}
}
