#include "game/seasons/SpecialEventManager.h"

#include "game/data/InstalledVersions.h"
#include "game/foundation/TimeUtils.h"
#include "game/seasons/DataEventFood.h"
#include "game/seasons/TableSpecialEvent.h"
#include "tests/game/shop/Offers.h"

using EventSP::SpecialEventManager;

namespace {
	// A player who may play the cards, in the middle of their month.
	class SpecialEventManagerTest : public Offers {
	protected:
		void SetUp() override {
			Offers::SetUp();
			Use<TableSpecialEvent>(R"({"event_id": 3, "unlockBtn": {"RestID": 1, "NumLevel": 5}, "unlockLevel": {"RestID": 1, "NumLevel": 9},
				"time_from": "2026/06/01 00:00:00", "time_to": "2026/07/01 00:00:00", "key_download": "Cards", "num_level": 10,
				"require_bundles_ver": {"Party": 7}, "reward_state": [{"num_level": 3}, {"num_level": 10}]})");
			Open(1, 8);
			InstalledVersions::SetKeyDownloadFile("Cards", 1);
			InstalledVersions::SetKeyDownloadFile("Party", 7);
			TimeUtils::SyncServerTime(DateTime(2026, 6, 15));
		}
		static std::string Shown() {
			return std::string(SpecialEventManager::IsShowEvent() ? "button " : "") + (SpecialEventManager::IsShowEventPopup() ? "popup" : "");
		}
	};
}

TEST_F(SpecialEventManagerTest, ShowsWhileItRunsAndIsHere) {
	EXPECT_EQ(Shown(), "button popup");
	manager->GetDataRes(1)->SetLevels(7);
	EXPECT_EQ(Shown(), "button ") << "it can't be played yet";
	manager->GetDataRes(1)->SetLevels(8);
	for (auto [key, version] : {std::pair("Cards", 1), {"Party", 7}}) {
		InstalledVersions::SetKeyDownloadFile(key, version - 1);
		EXPECT_EQ(Shown(), "") << key;
		InstalledVersions::SetKeyDownloadFile(key, version);
	}
	SpecialEventManager::SetKeyClaimGift(10);
	EXPECT_EQ(Shown(), "button ") << "there is a letter to read";
	TimeUtils::Forget();
	EXPECT_EQ(Shown(), "") << "only by the server's time";
	SpecialEventManager::SetEventData(nullptr);
	EXPECT_EQ(Shown(), "");
}

TEST_F(SpecialEventManagerTest, LastsFromItsFirstSecondToItsLast) {
	for (auto [now, seconds] : {std::pair(DateTime(2026, 5, 31, 23, 59, 59), 0), {DateTime(2026, 6, 1), 30 * 86400}, {DateTime(2026, 6, 30, 23, 59, 59), 1},
			 {DateTime(2026, 7, 1), 0}}) {
		TimeUtils::SyncServerTime(now);
		EXPECT_EQ(SpecialEventManager::GetTimeRemainingEvent(), seconds) << now.Day();
	}
	SpecialEventManager::eventData->time_to = "soon";
	EXPECT_EQ(SpecialEventManager::GetTimeRemainingEvent(), 0);
}

TEST_F(SpecialEventManagerTest, KeepsWhatThePlayerHasDone) {
	EXPECT_TRUE(SpecialEventManager::CanAutoPopupFirstTime());
	EXPECT_FALSE(SpecialEventManager::CanAutoPopupFirstTime());
	SpecialEventManager::SetLevel(5);
	SpecialEventManager::SetLevel(11);
	for (int i = 0; i < 2; i++) {
		SpecialEventManager::SetKeyUnlockCard(5);
		SpecialEventManager::SetKeyClaimGift(3);
	}
	Restart();
	EXPECT_EQ(DataManager::Get<DataEventFood>()->RecordsToJson(), R"({"3":{"event_id":3,"level":5,"atp":1,"clg":[3],"ulc":[5]}})");
	EXPECT_EQ(SpecialEventManager::GetLevel(), 5) << "there is no level 11";
	EXPECT_TRUE(SpecialEventManager::IsShowUnlockCard(5) && !SpecialEventManager::IsShowUnlockCard(4));
	SpecialEventManager::eventData->event_id = 4;
	EXPECT_EQ(SpecialEventManager::GetLevel(), 0);
	SpecialEventManager::eventData->reward_state.clear();
	SpecialEventManager::SetLevel(1);
	EXPECT_EQ(SpecialEventManager::GetLevel(), 0);
}
