#include "game/quests/DailyBonusManager.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/DataDailyQuest.h"
#include "game/quests/HappinessManager.h"
#include "tests/game/quests/QuestDays.h"

// Whatever is new every day, seen by somebody who takes all of it whenever it is there.
class Calendar : public QuestDays {
protected:
	void SetUp() override {
		QuestDays::SetUp();
		manager->GetDataRes(4)->SetUnlockState(1);
		manager->GetDataRes(4)->SetLevels(2);
		Node::Create("DailyQuestManager")->Add<DailyQuestManager>();
		DailyQuestManager::DoInit();
	}

	// "bonus 2, list, quests": what there is, and which day of the bonus.
	std::string Take() {
		std::string news;
		if (int day = DailyBonusManager::GetDayRewards(); day != -1) {
			news += "bonus " + std::to_string(day) + ", ";
			DailyBonusManager::SaveDailyBonusState();
		}
		HappinessManager& list = *HappinessManager::Instance();
		if (list.IsAvailable()) {
			news += "list, ";
			list.ClearDay();
			list.MakeList();
		}
		std::vector<int> before = DailyQuestManager::listQuestIdsActive;
		DailyQuestManager::CheckExpriedTasks();
		return news + (DailyQuestManager::listQuestIdsActive == before ? "" : "quests");
	}
};

TEST_F(Calendar, BringsEverythingOnceADay) {
	const struct {
		const char* what;
		DateTime time;
		const char* news;
	} visits[] = {
		{"the last minute of a day", {2026, 6, 1, 23, 59, 0, TimeKind::Local}, "bonus 1, list, "},
		{"the next one", {2026, 6, 2, 0, 0, 0, TimeKind::Local}, "bonus 2, list, quests"},
		{"the same day", {2026, 6, 2, 23, 59, 58, TimeKind::Local}, ""},
		{"a flight to the west, into yesterday", {2026, 6, 1, 18, 0, 0, TimeKind::Local}, ""},
		{"the day that was begun", {2026, 6, 2, 9, 0, 0, TimeKind::Local}, ""},
		{"a flight to the east, into tomorrow", {2026, 6, 3, 4, 0, 0, TimeKind::Local}, "bonus 3, list, quests"},
		{"a week away", {2026, 6, 10, 12, 0, 0, TimeKind::Local}, "bonus 4, list, quests"},
		{"the end of the month", {2026, 6, 30, 12, 0, 0, TimeKind::Local}, "bonus 5, list, quests"},
		{"and the next", {2026, 7, 1, 12, 0, 0, TimeKind::Local}, "bonus 6, list, quests"},
		{"a clock set back by a month", {2026, 6, 1, 12, 0, 0, TimeKind::Local}, "list, "},
	};
	for (const auto& visit : visits) {
		Clock::SetDeviceTime(visit.time);
		EXPECT_EQ(Take(), visit.news) << visit.what;
		EXPECT_EQ(Take(), "") << visit.what << ", again";
	}
}
