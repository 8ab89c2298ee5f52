#include "game/ui/popups/UIHelper.h"

#include "engine/core/Node.h"
#include "engine/ui/Button.h"
#include "game/ui/effects/ItemScaleSimple.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(UIHelper)

namespace {
	const float secondsBetweenItems = 0.5f;
}

void UIHelper::Show() {
	node->SetActive(true);
	btnClose->onClick.Clear();
	float delay = 0;
	for (size_t i = 0; i < listObjShow.size(); i++) {
		delay = i * secondsBetweenItems;
		listObjShow[i]->RunFx(delay);
	}
	closing.Kill();
	closing = Tween::DelayedCall(delay, this, &UIHelper::LetClose);
	AudioManager::PlaySoundBtn();
}

void UIHelper::LetClose() {
	btnClose->onClick.Add(this, &UIHelper::Hide);
}

void UIHelper::Hide() {
	AudioManager::PlaySoundBtn();
	hideCallBack();
	node->SetActive(false);
}
