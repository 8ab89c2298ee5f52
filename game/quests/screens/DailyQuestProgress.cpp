#include "game/quests/screens/DailyQuestProgress.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/quests/screens/DailyQuestController.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(DailyQuestProgress)

void DailyQuestProgress::OnStart() {
	btnGift->onClick.Add(Action<>(this, [this] {
		AudioManager::PlaySoundBtn();
		parent->OnPreviewGift(data, node);
	}));
}

// The row where the bar begins has no gift.
void DailyQuestProgress::Init(const DailyQuestDifficulty& gift, DailyQuestController* popup, bool isTaken) {
	data = gift;
	parent = popup;
	txtPoint->SetText(gift.point);
	txtPoint->node->SetActive(gift.segment != 0 && !isTaken);
	btnGift->node->SetActive(gift.segment != 0 && !isTaken);
	imgCheck->SetActive(gift.segment != 0 && isTaken);
}
