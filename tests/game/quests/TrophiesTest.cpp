#include "engine/ui/ListView.h"
#include "engine/ui/Text.h"
#include "game/contests/TableTrophy.h"
#include "game/foundation/OfPlayer.h"
#include "game/quests/APIUserTrophyManager.h"
#include "game/quests/screens/TrophyRestItem.h"
#include "game/ui/popups/UIConstants.h"
#include "tests/game/quests/QuestDays.h"
#include "tests/support/TestPopups.h"

class Trophies : public QuestDays {
protected:
	void SetUp() override {
		QuestDays::SetUp();
		popups.Use(UIConstants::UIUserTrophy);
	}

	void Open() {
		PopupManager::OpenPopupWindows(UIConstants::UIUserTrophy);
		popups.Wait(0.5);
	}
	// "-" for one that isn't won.
	std::string GetCounts() {
		std::string counts;
		popups.Find("scrollTrophy")->ForEach([&](Node* node) {
			if (node->name == "txtNumCup" && node->GetParent()->GetParent()->IsActiveInTree()) {
				counts += (node->IsActiveInTree() ? node->Get<Text>()->GetText() : "-") + " ";
			}
		});
		return counts;
	}

	TestPopups popups;
};

TEST_F(Trophies, StandWhereTheyWereWon) {
	auto answer = APIResultBase::ParseFor("user_trophy_get", R"({"status": 0, "data": [{"rest_id": 4, "t1": 3, "t3": 1}, {"rest_id": 4, "t2": 9}]})");
	EXPECT_TRUE(answer->IsSucessRequest());
	APIUserTrophyManager::ParseJArrayToDic();
	Open();
	EXPECT_EQ(GetCounts(), "- - - ");
	for (TrophyRestItem* tab : popups.Find("scrollRest")->GetAllBelow<TrophyRestItem>()) {
		if (tab->resID == 4) {
			tab->node->Get<Button>()->Click();
		}
	}
	popups.Step();
	EXPECT_EQ(GetCounts(), "3 - 1 ");
	popups.Find("cell1")->Get<TakesPress>()->OnPointerDown({});
	EXPECT_EQ(popups.Find("txtInfor")->Get<Text>()->GetText(), "Coming soon: silver for the second place in a weekly event");
}

TEST_F(Trophies, FillAsManyShelvesAsTheyNeed) {
	auto& trophies = GameConfigManager::Get<TableTrophy>()->datas;
	while (trophies.size() < 7) {
		trophies.push_back(trophies.front());
	}
	Open();
	EXPECT_EQ(popups.Find("scrollTrophy")->Get<ListView>()->GetCount(), 3);
}

// A logout forgets them, and the map's button must go on working.
TEST_F(Trophies, AreThereAgainAfterALogin) {
	int loaded = 0;
	APIUserTrophyManager::dicPlayerTrophy.emplace(1, Json::Object({{"t1", 1}}));
	AnyOfPlayer::ResetAll();
	EXPECT_EQ(APIUserTrophyManager::GetTrophyByRest(1).Size(), 0u);
	APIUserTrophyManager::GetPlayerTrophy([&loaded] { loaded++; });
	EXPECT_EQ(loaded, 1);
	APIUserTrophyManager::dicPlayerTrophy.emplace(1, Json::Object({{"t1", 1}}));
	APIUserTrophyManager::GetPlayerTrophy();
	EXPECT_EQ(APIUserTrophyManager::GetTrophyByRest(1)["t1"].Int(), 1) << "what is known stays";
}
