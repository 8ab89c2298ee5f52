#include "engine/ui/Text.h"
#include "game/shop/screens/GemPackBtn.h"

REGISTER(GemPackBtn)

void GemPackBtn::OnClickGemPackBtn(Action<> onHide) {
	onHide();
}

void GemPackBtn::PlayAddEffect() {}
