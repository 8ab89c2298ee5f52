#include "engine/device/Notifications.h"
#include "game/level/kitchen/RestaurantUpgradeManager.h"
#include "game/upgrades/UpgradeManager.h"
#include "tests/game/upgrades/UpgradeKitchen.h"

class UpgradeDeliveries : public UpgradeKitchen {
protected:
	// "grill2 buns3"
	std::string GetArrived() {
		std::string text;
		for (const UpgradeData& row : UpgradeManager::GetListUnClaimItems(REST)) {
			text += (text.empty() ? "" : " ") + row.configName + std::to_string(row.level);
		}
		return text;
	}
	std::string GetNext() {
		auto next = UpgradeManager::GetMinTimeDeliveringItems(REST);
		return next ? next->configName + std::to_string(next->level) : "";
	}
};

TEST_F(UpgradeDeliveries, ArriveAtTheirTime) {
	EXPECT_EQ(UpgradeManager::GetMinTimeLeft(REST), 1) << "nothing is on its way";
	Order(GRILL, 2, "2026/05/01 10:01:00");
	Order(BUNS, 3, "2026/05/01 10:00:40");
	EXPECT_EQ(GetNext(), "buns3");
	EXPECT_EQ(UpgradeManager::GetMinTimeLeft(REST), 40);
	Clock::Advance(59);
	EXPECT_EQ(GetArrived(), "buns3");
	EXPECT_EQ(GetNext(), "grill2");
	Clock::Advance(1);
	EXPECT_EQ(GetArrived() + GetNext(), "buns3") << "at the very second it is neither here nor on its way";
	Restart();
	UseSettings();
	Clock::Advance(1);
	EXPECT_EQ(GetArrived(), "buns3 grill2") << "also while the game was closed";
	EXPECT_EQ(UpgradeManager::GetListUnClaimItems(REST)[0].name_prefix, "x_");
	EXPECT_TRUE(UpgradeManager::GetListUnClaimItems(5).empty());
}

TEST_F(UpgradeDeliveries, TakeNoLongerWhenTheClockIsSetBack) {
	Order(GRILL, 2, "2026/05/01 10:01:00");
	Clock::SetManual(DateTime(2026, 4, 1, 10, 0, 0, TimeKind::Local));
	EXPECT_EQ(GetArrived(), "");
	EXPECT_EQ(UpgradeManager::GetMinTimeLeft(REST), 60) << "not a month";
	Clock::Advance(61);
	EXPECT_EQ(GetArrived(), "grill2");
}

TEST_F(UpgradeDeliveries, HaveStates) {
	struct Case {
		int level;
		std::string time;
		int claimed, forced;
		std::string arrived, next;
	};
	for (const Case& one : {Case{2, "2026/05/01 10:01:00", 0, 0, "", "grill2"}, {2, "2026/05/01 10:01:00", 0, 1, "grill2", "grill2"},
			 {2, "2026/05/01 10:01:00", 1, 1, "", ""}, {2, "2026/05/01 09:59:00", 0, 0, "grill2", ""}, {2, "2026/05/01 09:59:00", 1, 0, "", ""},
			 {2, "", 0, 0, "", ""}, {2, "", 0, 1, "grill2", ""}, {2, "tomorrow", 0, 0, "grill2", "grill2"},
			 {1, "2026/05/01 10:01:00", 0, 1, "", ""}, {9, "2026/05/01 10:01:00", 0, 1, "", ""}}) {
		ModelUpgradeData record(GRILL, one.level);
		record.timedv = one.time;
		record.claimdv = one.claimed;
		record.forcedv = one.forced;
		GetRest()->dataUpgrade->SetData(record);
		EXPECT_EQ(GetArrived() + "," + GetNext(), one.arrived + "," + one.next) << one.level << " " << one.time << " " << one.claimed << one.forced;
	}
}

TEST_F(UpgradeDeliveries, AreTakenOnce) {
	Node::Create("kitchen")->Add<Gameplay::RestaurantUpgradeManager>();
	std::string told;
	Action<const UpgradeData&> tell = [&](const UpgradeData& data) { told += data.configName; };
	UpgradeManager::onDeliverClaim.Add(tell);
	Order(GRILL, 2, "2026/05/01 09:00:00");
	std::vector<UpgradeData> arrived = UpgradeManager::GetListUnClaimItems(REST);
	ASSERT_EQ(arrived.size(), 1u);
	EXPECT_EQ(GetRecord(SECOND_GRILL).lvl, 1);
	UpgradeManager::SetClaimedItem(REST, arrived[0]);
	UpgradeManager::RaiseOnDeliverClaim(arrived[0]);
	UpgradeManager::onDeliverClaim.Remove(tell);
	EXPECT_EQ(told, "grill");
	EXPECT_EQ(GetArrived(), "");
	EXPECT_EQ(GetRecord(GRILL).lvl, 2);
	EXPECT_EQ(GetRecord(SECOND_GRILL).lvl, 2) << "it rises with the first";
	Order(GRILL, 3, "2026/05/01 10:05:00");
	EXPECT_EQ(GetNext(), "grill3");
}

TEST_F(UpgradeDeliveries, RemindThePlayerNowAndThen) {
	auto getSeconds = [] {
		std::vector<int> seconds;
		for (const Notification& one : Notifications::GetScheduled()) {
			seconds.push_back(int((one.time - Clock::Now()).TotalSeconds()));
		}
		Notifications::CancelScheduled();
		return seconds;
	};
	Notifications::CancelScheduled();
	Order(GRILL, 2, "2026/05/01 12:30:00"); // 9000 seconds
	Order(BUNS, 3, "2026/05/01 10:10:00");  // 600
	Order(SALAD, 2, "2026/05/01 11:23:20"); // 5000
	UpgradeManager::CheckPushNoti();
	EXPECT_TRUE(getSeconds().empty()) << "upgrades aren't open yet";
	GetRest()->SetLevels(3);
	UpgradeManager::CheckPushNoti();
	EXPECT_EQ(getSeconds(), (std::vector<int>{600, 9000})) << "the second one comes too soon after the first";
	Order(BUNS, 3, "2026/05/01 10:00:00");
	UpgradeManager::CheckPushNoti();
	EXPECT_EQ(getSeconds(), (std::vector<int>{5000})) << "what has arrived needs no reminder";
}
