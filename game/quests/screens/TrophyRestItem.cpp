#include "game/quests/screens/TrophyRestItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/data/APIItemMapSupport.h"
#include "game/quests/screens/UIUserTrophy.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(TrophyRestItem)

void TrophyRestItem::OnStart() {
	btnTab->onClick.Add(this, &TrophyRestItem::OnClickTab);
}

void TrophyRestItem::SetUI(int restaurant, bool isChosen) {
	resID = restaurant;
	SetChosen(isChosen);
	txtRestName->SetText(APIItemMapSupport::GetNameRestI18(restaurant));
	Sprite* icon = UIUserTrophy::FindSprite("res" + std::to_string(restaurant));
	icon = icon ? icon : UIUserTrophy::FindSprite("icon-default");
	if (icon) {
		iconRest->SetSprite(icon);
	}
}

void TrophyRestItem::SetChosen(bool isChosen) {
	imgBg->SetActive(isChosen);
}

void TrophyRestItem::OnClickTab() {
	AudioManager::PlaySoundBtn();
	if (UIUserTrophy* cabinet = UIUserTrophy::Instance.Get()) {
		cabinet->OnSelect(this);
		cabinet->InitScrollTrophy(resID);
	}
}
