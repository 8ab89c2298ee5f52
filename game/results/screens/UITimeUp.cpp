#include "game/results/screens/UITimeUp.h"

#include "game/results/screens/UITimeUpFx.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(UITimeUp)

void UITimeUp::OnShow() {
	Base::OnShow();
	AudioManager::PlaySound("Sound_Time_Up");
	if (btnOutSide && btnOutSide->GetPicture()) {
		btnOutSide->GetPicture()->SetAlpha(FadeBlur());
	}
	UITimeUpFx::Play({imgTimeText, timeTextPosStart, timeTextPosEnd}, {imgUpText, upTextPosStart, upTextPosEnd}, {this, [this] {
		customCallBack();
		OnClickBtnClose();
	}});
}
