#include "game/quests/screens/RewardBoxStarGift.h"

#include "engine/ui/Button.h"
#include "game/quests/screens/StarGiftBoxController.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(RewardBoxStarGift)

void RewardBoxStarGift::OnStart() {
	btnGift->onClick.Add(this, &RewardBoxStarGift::OnClickBtnGift);
}

void RewardBoxStarGift::Init(StarGiftBoxController* bar, int index, bool isClaimed) {
	_controller = bar;
	_indexBox = index;
	objChecked->SetActive(isClaimed);
}

void RewardBoxStarGift::OnClickBtnGift() {
	AudioManager::PlaySoundBtn();
	_controller->ShowMsgRequireStar(node, _indexBox, objChecked->IsActive());
}
