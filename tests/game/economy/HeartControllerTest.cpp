#include "game/economy/HeartController.h"

#include "engine/device/Notifications.h"
#include "engine/motion/Tween.h"
#include "engine/storage/Files.h"
#include "engine/values/Clock.h"
#include "game/data/DataCurrency.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/data/TableStore.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/foundation/EventManager.h"
#include "game/services/DeviceNotification.h"
#include "tests/game/data/DataStores.h"

namespace {
	// At noon, with a heart every half an hour and free ones from 16:50 to 17:20.
	class HeartControllerTest : public DataStores {
	protected:
		void SetUp() override {
			DataStores::SetUp();
			Files::SetData(folder);
			Clock::SetManual(At("12:00:00"));
			auto* configs = Node::Create("GameConfigManager")->Add<GameConfigManager>();
			configs->tableGlobal = std::make_shared<TableGlobal>();
			store->heartCfg = {.hStart = 16, .mStart = 50, .durationInfinity = 1800, .durationRestore = 1800, .limitInfinity = 86400};
			configs->Set(store);
			wallet = DataManager::GetDataCurrency();
			EventManager::onHeartChange.Add(manager, [this] { changes++; });
		}

		static DateTime At(const std::string& time) {
			DateTime moment;
			EXPECT_TRUE(DateTimeUtils::TryParseExactFormat("2026/05/01 " + time, moment)) << time;
			return moment.WithKind(TimeKind::Local);
		}
		static bool CanPlay() {
			bool can = false;
			HeartController::IsHasHeartOrInfinityHeart([&can] { can = true; });
			return can;
		}
		void Lose(int levels) {
			for (int i = 0; i < levels; i++) {
				HeartController::SubHeart();
			}
		}

		std::shared_ptr<TableStore> store = std::make_shared<TableStore>();
		DataCurrency* wallet = nullptr;
		int changes = 0; // that were told
	};
}

TEST_F(HeartControllerTest, ComeBackOneAfterTheOther) {
	const struct {
		const char* what;
		int hearts;
		std::string since; // when the next one set out
		int after;
		int left; // seconds until the next one
	} cases[] = {
		{"not yet", 3, "2026/05/01 11:30:01", 3, 1},
		{"on time", 3, "2026/05/01 11:30:00", 4, 1800},
		{"three at once, and the rest is lost", 1, "2026/05/01 10:29:00", 4, 1800},
		{"never more than five", 2, "2026/04/30 12:00:00", 5, 0},
		{"already full", 5, "2026/05/01 11:59:00", 5, 0},
		{"the clock was two hours ahead", 2, "2026/05/01 13:50:00", 2, 1800},
		{"progress from elsewhere", 2, "", 2, 1800},
		{"no time at all", 2, "yesterday", 5, 0},
	};
	for (const auto& one : cases) {
		SCOPED_TRACE(one.what);
		wallet->SetHeart(one.hearts);
		wallet->SetString(HeartController::KeyTimeHeart, one.since);
		HeartController::Refill();
		EXPECT_EQ(HeartController::GetCurrentHeart(), one.after);
		EXPECT_EQ(HeartController::GetTimeRemainHeart(), one.left);
		EXPECT_EQ(HeartController::CheckHasTimeHeart(), one.after < 5);
	}

	wallet->SetHeart(1);
	store->heartCfg.durationRestore = 0;
	HeartController::Refill();
	EXPECT_EQ(HeartController::GetCurrentHeart(), 5) << "they take no time";
}

TEST_F(HeartControllerTest, AreLostAndWonBack) {
	Lose(1);
	Clock::Advance(1200);
	Lose(1);
	EXPECT_EQ(HeartController::GetCurrentHeart(), 3);
	EXPECT_EQ(HeartController::GetTimeRemainHeart(), 600) << "the first one sets the time";
	EXPECT_EQ(changes, 2);

	HeartController::AddHeart();
	EXPECT_EQ(changes, 3);
	HeartController::AddHeart(7);
	EXPECT_EQ(HeartController::GetCurrentHeart(), 5);
	EXPECT_EQ(changes, 3) << "who fills them up tells it";
	Lose(1);
	EXPECT_EQ(HeartController::GetTimeRemainHeart(), 1800) << "what was bought leaves no time behind";

	EXPECT_TRUE(CanPlay());
	EXPECT_FALSE(HeartController::IsRunOutHeartEver());
	Lose(5);
	EXPECT_EQ(HeartController::GetCurrentHeart(), 0);
	EXPECT_TRUE(HeartController::IsRunOutHeartEver());
	EXPECT_FALSE(CanPlay());

	HeartController::SetNumHeart(9);
	EXPECT_EQ(HeartController::GetCurrentHeart(), 5);
	HeartController::SetNumHeart(2);
	EXPECT_EQ(HeartController::GetTimeRemainHeart(), 1800);
	Restart();
	EXPECT_EQ(HeartController::GetCurrentHeart(), 2);
}

TEST_F(HeartControllerTest, AreUnlimitedForAWhile) {
	wallet->SetHeart(0);
	HeartController::AddTimeSecondsInfinity(600);
	EXPECT_TRUE(CanPlay());
	Lose(2);
	EXPECT_EQ(changes, 0);
	EXPECT_FALSE(HeartController::CheckHasTimeHeart());

	auto left = &HeartController::GetTotalTimeRemainInfinity;
	HeartController::AddTimeSecondsInfinity(600);
	EXPECT_EQ(left(), 1200);
	HeartController::AddTimeSecondsInfinity(90000);
	EXPECT_EQ(left(), 86400) << "the most there can be";
	HeartController::SetTimeInfinity(60);
	EXPECT_EQ(left(), 60);
	Clock::Advance(61);
	EXPECT_EQ(left(), 0);
	EXPECT_EQ(wallet->GetString(HeartController::KeyTimeInfinity), "");
	EXPECT_FALSE(CanPlay());
	wallet->SetString(HeartController::KeyTimeInfinity, "2026/05/01 08:00:00");
	HeartController::AddTimeSecondsInfinity(600);
	EXPECT_EQ(left(), 600) << "from now, not from when they ended";

	store->heartCfg.limitInfinity = 0;
	HeartController::AddTimeSecondsInfinity(100000);
	EXPECT_EQ(left(), 100600) << "what was won isn't lost for want of a limit";
	store->heartCfg.limitInfinity = 86400;

	// Years ahead, and right again.
	Clock::SetDeviceTime(At("12:00:00").AddYears(4));
	HeartController::SetTimeInfinity(600);
	Clock::SetDeviceTime(At("12:00:00"));
	EXPECT_EQ(left(), 86400);
	Clock::Advance(400);
	EXPECT_EQ(left(), 86000);
}

TEST_F(HeartControllerTest, AreFreeOnceADayForThoseWhoRanOut) {
	Clock::SetDeviceTime(At("17:00:00"));
	EXPECT_FALSE(HeartController::CheckHasTimeInfinity()) << "never ran out";
	Lose(5);
	const struct {
		const char* time;
		bool isFree;
		int left;
	} cases[] = {{"16:49:59", false, 0}, {"17:00:00", true, 1200}, {"17:10:00", true, 600}, {"17:20:01", false, 0}, {"23:00:00", false, 0}};
	for (const auto& one : cases) {
		Clock::SetDeviceTime(At(one.time));
		EXPECT_EQ(HeartController::CheckHasTimeInfinity(), one.isFree) << one.time;
		EXPECT_EQ(HeartController::GetTotalTimeRemainInfinity(), one.left) << one.time;
	}
	Clock::SetDeviceTime(At("17:10:00").AddDays(1));
	EXPECT_TRUE(CanPlay());
	EXPECT_EQ(HeartController::GetTotalTimeRemainInfinity(), 600);
	store->heartCfg.durationInfinity = 0;
	Clock::SetDeviceTime(At("16:50:00").AddDays(2));
	EXPECT_FALSE(CanPlay());
}

TEST_F(HeartControllerTest, RemindThePlayerInDaytime) {
	const struct {
		const char* now;
		int hearts;
		const char* since;
		int unlimited;
		std::string reminder; // empty for none
	} cases[] = {
		{"12:00:00", 0, "11:50:00", 0, "01 12:20"},
		{"12:00:00", 1, "11:50:00", 0, ""},
		{"12:00:00", 0, "11:00:00", 0, ""},
		{"12:00:00", 0, "11:50:00", 7200, ""},
		{"16:40:00", 0, "16:30:00", 0, ""},
		{"22:10:00", 0, "22:00:00", 0, "02 08:00"},
		{"23:50:00", 0, "23:40:00", 0, "02 08:00"},
		{"00:10:00", 0, "00:05:00", 0, "01 08:00"},
	};
	for (const auto& one : cases) {
		SCOPED_TRACE(one.now);
		Clock::SetDeviceTime(At(one.now));
		wallet->SetHeart(one.hearts);
		wallet->SetString(HeartController::KeyTimeHeart, DateTimeUtils::ToStringFormatExact(At(one.since)));
		HeartController::SetTimeInfinity(one.unlimited);
		DeviceNotification::CancelAll();
		HeartController::CheckRegainHeartNotification();
		const auto& planned = Notifications::GetScheduled();
		EXPECT_EQ(planned.empty() ? "" : planned[0].time.ToText("dd HH:mm"), one.reminder);
	}

	DeviceNotification::CancelAll();
	Clock::SetDeviceTime(At("17:00:00"));
	HeartController::CheckInfinityHeartNoti();
	EXPECT_TRUE(Notifications::GetScheduled().empty()) << "never ran out";
	wallet->SetInt(HeartController::KeyRunOutOfHeart, 1);
	HeartController::CheckInfinityHeartNoti();
	ASSERT_EQ(Notifications::GetScheduled().size(), 14u) << "today's time has begun already";
	EXPECT_EQ(Notifications::GetScheduled()[0].time, At("16:50:00").AddDays(1));
}
