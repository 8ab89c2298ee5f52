#include "tests/play/player/Diary.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DataUpgrade.h"
#include "game/data/GameConfigManager.h"
#include "game/economy/HeartController.h"
#include "game/level/GameplayManager.h"
#include "game/level/customers/CustomersManager.h"
#include "game/level/customers/OrderFoodPanel.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/quests/AchievementManager.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/DataAchievement.h"
#include "game/quests/DataDailyQuest.h"
#include "game/quests/WinningStreakManager.h"

#include <algorithm>
#include <cstdio>

using Gameplay::GameplayManager;

Diary::Progress Diary::Progress::Read() {
	Progress now;
	DataManager* data = DataManager::Instance();
	for (int restaurant : APIItemMapSupport::ListIdMap) {
		auto store = data->GetDataRes(restaurant);
		now.restaurants += store->GetUnlockState();
		now.levels += store->GetLevels();
		now.stars += APIItemMapSupport::GetTotalStarEarn(restaurant);
		now.keys += store->GetTotalKeys();
		now.coins += store->GetCoins();
		now.purses[restaurant] = store->GetCoins();
		store->dataUpgrade->ForceLoadDictUpgradeData();
		now.upgrades += store->dataUpgrade->CountAllUpgradeMade();
	}
	now.gems = DataManager::GetDataCurrency()->GetGems();
	return now;
}

std::string Diary::Progress::FindLoss(const Progress& before) const {
	return restaurants < before.restaurants ? "restaurants" : levels < before.levels ? "levels" : stars < before.stars ? "stars"
		: keys < before.keys ? "keys" : upgrades < before.upgrades ? "upgrades" : coins < 0 ? "coins" : gems < 0 ? "gems" : "";
}

void Diary::Open(const std::string& file) {
	progress = Json::Read<Progress>(Files::ReadText(file)).value();
}

void Diary::Close(const std::string& file) {
	progress.day = day;
	Files::Write(file, ToJson(progress));
}

Diary::Chapter& Diary::GetChapter() {
	return progress.chapters[GameplayManager::CurrentRestaurant];
}

void Diary::Book(Progress now) {
	now.chapters = progress.chapters;
	now.known = progress.known;
	now.sinceNews = progress.sinceNews;
	for (auto [restaurant, coins] : now.purses) {
		auto purse = progress.purses.find(restaurant);
		int more = coins - (purse == progress.purses.end() ? 0 : purse->second);
		(more > 0 ? now.chapters[restaurant].earned : now.chapters[restaurant].spent) += std::abs(more);
	}
	Chapter& here = now.chapters[GameplayManager::CurrentRestaurant];
	(now.gems > progress.gems ? here.gemsEarned : here.gemsSpent) += std::abs(now.gems - progress.gems);
	progress = now;
}

void Diary::CountLevel(bool isWon) {
	Chapter& chapter = GetChapter();
	(isWon ? chapter.wins : chapter.losses)++;
	chapter.days += std::exchange(chapter.lastDay, day) == day ? 0 : 1;
}

void Diary::CountTime() {
	progress.sinceNews += Time::unscaledDelta / 60;
	GetChapter().dull = std::max(GetChapter().dull, progress.sinceNews);
}

void Diary::Meet(const std::string& thing) {
	if (progress.known.emplace(thing, day).second) {
		progress.sinceNews = 0;
	}
}

void Diary::MeetGuests() {
	for (const auto& [name, guest] : Gameplay::CustomersManager::GetCustomers()) {
		Meet("guest " + name);
	}
	for (const Gameplay::OrderFoodPanel* panel : Gameplay::CustomersManager::Instance()->GetCurrentActiveBubbles()) {
		for (const std::string& dish : panel->GetOrderMiss()) {
			Meet(Format("dish {0} {1}", GameplayManager::CurrentRestaurant, dish));
		}
	}
}

void Diary::MeetMapButtons() {
	if (WorldMapUIController* buttons = WorldMapUIController::Instance()) {
		buttons->node->ForEach([this](const Node* node) {
			if (node->IsActiveInTree() && node->Get<Button>()) {
				Meet("button " + node->name);
			}
		});
	}
}

void Diary::PrintLevel(const Played& won, int tries, const std::string& popups) {
	std::string level = Format("{0}-{1}{2}", won.restaurant, won.level, std::string(size_t(won.stage), '*'));
	std::printf("%3d  %-8s %5d %7d %7d %5d %6d %8d  %s\n", day, level.c_str(), tries, progress.chapters[won.restaurant].earned, progress.coins,
		progress.gems, HeartController::GetCurrentHeart(), progress.upgrades, popups.c_str());
	std::fflush(stdout);
}

void Diary::PrintEvening() {
	std::vector<std::string> quests;
	for (int id : DailyQuestManager::listQuestIdsActive) {
		const DailyQuestData* quest = GameConfigManager::Get<TableDailyQuest>()->Find(id);
		quests.push_back(Format("{0} {1}/{2}", NameOf(quest->action), DataManager::Get<DataDailyQuest>()->GetModelData(id).score, quest->score));
	}
	std::vector<std::string> achievements;
	for (const AchievementModel& row : GameConfigManager::Get<TableAchievement>()->datas) {
		ModelAchievementData record = DataManager::Get<DataAchievement>()->GetAchievementData(row.idAchi);
		int score = AchievementManager::GetScoreItem(row, record);
		int goal = AchievementManager::GetGoalItem(row, record);
		if (score > 0) {
			achievements.push_back(Format("{0} {1}", row.title, score) + (goal > 0 ? "/" + std::to_string(goal) : " (done)"));
		}
	}
	std::printf("     %d won in a row; %s\n     %s\n", WinningStreakManager::GetNumTimeWinning(),
		quests.empty() ? "no quests yet" : Strings::Join(quests, ", ").c_str(), Strings::Join(achievements, ", ").c_str());
	std::fflush(stdout);
}

void Diary::PrintLife() const {
	std::puts("\nrestaurant  days  wins  losses  coins earned   spent  gems earned   spent  popups by themselves  each win  longest without news");
	for (const auto& [restaurant, chapter] : progress.chapters) {
		if (chapter.days == 0) {
			continue;
		}
		std::printf("%10d %5d %5d %7d %13d %7d %12d %7d %21d %9.1f %15.0f minutes\n", restaurant, chapter.days, chapter.wins, chapter.losses,
			chapter.earned, chapter.spent, chapter.gemsEarned, chapter.gemsSpent, chapter.popups, float(chapter.popups) / float(std::max(chapter.wins, 1)), chapter.dull);
	}
	std::fflush(stdout);
}
