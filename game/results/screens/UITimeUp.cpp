#include "game/results/screens/UITimeUp.h"

#include "game/results/screens/UITimeUpFx.h"

REGISTER(UITimeUp)

void UITimeUp::OnShow() {
	Base::OnShow();
	if (btnOutSide && btnOutSide->GetPicture()) {
		btnOutSide->GetPicture()->SetAlpha(FadeBlur());
	}
	UITimeUpFx::Play({imgTimeText, timeTextPosStart, timeTextPosEnd}, {imgUpText, upTextPosStart, upTextPosEnd}, {this, [this] {
		customCallBack();
		OnClickBtnClose();
	}});
}
