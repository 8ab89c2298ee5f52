#include "game/quests/DailyQuestManager.h"
#include "game/quests/DailyQuestUtils.h"
#include "game/quests/screens/DailyQuestAlert.h"
#include "game/quests/screens/DailyQuestButton.h"

REGISTER(DailyQuestAlert)
REGISTER(DailyQuestButton)

void DailyQuestAlert::Init(const std::string&, int) {}
void DailyQuestButton::SetText(const std::string&) {}
void DailyQuestButton::UpdateRedDot() {}
void DailyQuestManager::OnTaskAction(DailyQuestAction, const DailyQuestModel&, Node*) {}
void DailyQuestManager::OpenNextLevel() {}
void DailyQuestManager::CheckAutoPopupAlert() {}
void DailyQuestUtils::OpenLatestLevel(int) {}
void DailyQuestUtils::OpenHighestLevelHighestRest() {}
