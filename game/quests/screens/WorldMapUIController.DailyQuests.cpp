#include "engine/core/Node.h"
#include "engine/ui/Button.h"
#include "game/data/GameUtils.Texts.h"
#include "game/foundation/MonoExtensions.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/DailyQuestSegment.h"
#include "game/quests/screens/DailyQuestButton.h"

static void ShowTimeLeft(DailyQuestButton* button) {
	button->SetText(GameUtils::GetTimeStringMapBtn(int(DailyQuestSegment::GetTimeSegmentLeft().TotalSeconds())));
}

void WorldMapUIController::UpdateDailyQuestButton() {
	Ref<DailyQuestButton> button = dailyQuestButton->node->Get<DailyQuestButton>();
	bool isUnlocked = button && DailyQuestManager::IsUnLock();
	dailyQuestButton->node->SetActive(isUnlocked);
	if (isUnlocked) {
		button->UpdateRedDot();
		ShowTimeLeft(button);
		MonoExtensions::InvokeRepeatingSafe(button.Get(), [button] { ShowTimeLeft(button); }, 1, 1);
	}
}
