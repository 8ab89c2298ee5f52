#include "game/quests/screens/RewardBoxHappiness.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/quests/screens/HappinessController.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(RewardBoxHappiness)

void RewardBoxHappiness::OnStart() {
	btnGift->onClick.Add(Action<>(this, [this] {
		AudioManager::PlaySoundBtn();
		controller->ShowRewarBox(node, indexReward);
	}));
}

void RewardBoxHappiness::SetData(HappinessController* popup, int index, int day) {
	controller = popup;
	indexReward = index;
	I18nExtension::SetTextI18n(txtDay, "Happiness/day_streak2", {{"DAY", std::to_string(day)}});
}

void RewardBoxHappiness::SetUIOff() {
	btnGift->node->SetActive(false);
	imgTaken->SetActive(true);
}
