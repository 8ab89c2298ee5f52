#include "game/contests/screens/TabBtnController.h"

#include "engine/core/Node.h"

namespace EventQM {
	REGISTER(TabBtnController)

	void TabBtnController::ClickButton(int index) {
		constexpr float SMALL = 0.9f;
		tween1.Kill();
		tween2.Kill();
		tween1 = Tween::Scale(listBtn[0], index == 0 ? 1 : SMALL, 0.5f);
		tween2 = Tween::Scale(listBtn[1], index == 0 ? SMALL : 1, 0.5f);
	}
}
