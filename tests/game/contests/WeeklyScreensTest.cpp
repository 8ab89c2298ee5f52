#include "engine/ui/Image.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Text.h"
#include "game/contests/APIEventManager.h"
#include "game/contests/EventControler.h"
#include "game/contests/TableTrophy.h"
#include "game/contests/screens/ItemRestaurant.h"
#include "game/contests/screens/UIEvent.h"
#include "game/social/SocialManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/screens/MsgIndicatorController.h"
#include "tests/game/quests/QuestDays.h"
#include "tests/support/TestPopups.h"

namespace {
	// The event's window and popups, with an event that the test makes up.
	class WeeklyScreensTest : public QuestDays {
	protected:
		void SetUp() override {
			QuestDays::SetUp();
			for (const char* path : {UIConstants::UIEvent, UIConstants::UILevelGoalEvent, UIConstants::UIRewardEvent, UIConstants::UIMsgBox}) {
				popups.Use(path);
			}
			APIEventManager::eventModel = std::make_shared<ModelEvent>();
			APIEventManager::eventModel->time_to = "2126/06/07 00:00:00"; // whatever day it was for the tests before
		}

		void Open(const char* path) {
			PopupManager::OpenPopupWindows(path);
			popups.Wait(0.5);
		}
		static std::string Read(Node* below, const char* name) {
			Node* label = below->FindBelow(name);
			return label && label->IsActiveInTree() ? label->Get<Text>()->GetText() : "-";
		}

		TestPopups popups;
	};
}

TEST_F(WeeklyScreensTest, ShowWhoLeadsAndHowThePlayerStands) {
	ModelEvent& event = *APIEventManager::eventModel;
	event.rest_ids = "[1,4]"; // a server may name fewer than three
	event.lead_0 = R"({"rank":1,"score":1234567,"user_id":"7","avatar_id":"1"})";
	event.lead_1 = R"({"rank":1,"score":90,"user_id":"nobody","avatar_id":"1"})";
	event.ParseListRest();
	event.GetBestPlayer();
	SocialManager::dictMemberDatas[7] = {.id = 7, .name = "<size=300>Anna"};
	APIEventManager::dicScoreMe["1"] = {.best_score = 0, .total_score = 12340};
	Open(UIConstants::UIEvent);

	std::string seen;
	for (ItemRestaurant* restaurant : UIEvent::Instance->node->GetAllBelow<ItemRestaurant>()) {
		for (const char* name : {"txtPlayerName", "txtHighScorePlayer", "txtMeTotalScore", "txtTotalScore", "txtRestName2"}) {
			seen += Read(restaurant->node, name) + " ";
		}
		seen += "| ";
	}
	EXPECT_EQ(seen, "<size=300>Anna 1,234,567 0 12,340 - | - - - - Taco Beach | ");
}

TEST_F(WeeklyScreensTest, TellWhyARestaurantCantBePlayed) {
	APIEventManager::eventModel->rest_ids = "[5,4]";
	APIEventManager::eventModel->ParseListRest();
	manager->GetDataRes(5)->SetUnlockState(1); // but its files have gone
	Open(UIConstants::UIEvent);
	std::string seen;
	for (ItemRestaurant* restaurant : UIEvent::Instance->node->GetAllBelow<ItemRestaurant>()) {
		seen += Read(restaurant->node, "txtLock") + " | ";
	}
	EXPECT_EQ(seen, "It must be downloaded first. Tap Play! | Open it on the map first. | ");
}

TEST_F(WeeklyScreensTest, SuggestUpgradesOnceAndExplainOneConditionAtATime) {
	EventControler::currentRestPlay = 1;
	Open(UIConstants::UILevelGoalEvent);
	EXPECT_FALSE(popups.Find("scoreRoot")) << "there is no best score yet";
	EXPECT_EQ(popups.Find("conditionRect")->GetAnchoredPosition().x, 0);
	std::string explained;
	for (const char* condition : {"noBurn", "noLeave", "noBurn"}) {
		popups.Tap(popups.Find(condition)->GetPosition());
		popups.Wait(0.2);
		for (MsgIndicatorController* bubble : popups.Find("conditionRect")->GetAllBelow<MsgIndicatorController>()) {
			explained += Read(bubble->node, "txtMsg") + " ";
		}
	}
	EXPECT_EQ(explained, "Nothing may burn. Nobody may leave hungry. Nothing may burn. ");

	popups.Tap("btnPlay");
	EXPECT_TRUE(PopupManager::IsActivePopup(UIConstants::UIMsgBox));
	EXPECT_EQ(APIEventManager::GetKeyRequireUpgrade(1), 1);
}

TEST_F(WeeklyScreensTest, TellWhatEachRankGets) {
	GameConfigManager::Get<TableTrophy>()->datas = {{.id = 2, .name_cup = "cup_nobody_has"}};
	APIEventManager::listEventReward = {
		{.rank_from = 1, .rank_to = 1, .trophy_type = 2, .reward_gift = R"([{"type":1,"quantity":3},{"type":8,"quantity":3600}])"},
		{.rank_from = 2, .rank_to = 10, .reward_gift = R"([{"type":1,"quantity":100}])", .has_all_boost = 5},
		{.rank_from = 11, .rank_to = ModelRewardEvent::TO_THE_LAST, .reward_gift = "broken"},
	};
	Open(UIConstants::UIRewardEvent);
	std::string seen;
	for (ListRow* row : popups.Find("scrollReward")->Get<ListView>()->GetShownRows()) {
		for (Text* label : row->node->GetAllBelow<Text>()) {
			seen += label->GetText() + " ";
		}
		seen += "| ";
	}
	EXPECT_EQ(seen, "1 3 1h | 2 - 10 x5 all boosters 100 | 11 - <size= 20>∞</size> | ");
	EXPECT_TRUE(popups.Find("imgCup")->Get<Image>()->GetSprite()) << "else a white square would stand there";
	APIEventManager::listEventReward.clear(); // a second answer had none
	popups.Find("scrollReward")->Get<ListView>()->Refresh();
}
