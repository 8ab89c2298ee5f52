#include "game/shop/screens/OfferButton.h"

#include "engine/ui/Button.h"
#include "game/data/GameUtils.Texts.h"
#include "game/ui/sound/AudioManager.h"

void OfferButton::OnStart() {
	node->Get<Button>()->onClick.Add(this, &OfferButton::OnClick);
}

void OfferButton::OnClick() {
	AudioManager::PlaySoundBtn();
	OnClickButton();
}

void OfferButton::Show(int secondsLeft) {
	node->SetActive(secondsLeft > 0);
	txtTime->SetText(GameUtils::GetTimeStringMapBtn(secondsLeft));
}
