#include "game/tour/WorldTourHeartController.h"

#include "game/data/TableStore.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/tour/DataWorldTourProgress.h"
#include "game/tour/WorldTourManager.h"
#include "game/tour/WorldTourUserDataUtils.h"
#include "tests/game/shop/Offers.h"

namespace {
	using Hearts = WorldTourHeartController;

	// At noon, with a heart each hour.
	class WorldTourHeartControllerTest : public Offers {
	protected:
		void SetUp() override {
			Offers::SetUp();
			auto store = std::make_shared<TableStore>();
			store->heartCfg = {.hStart = 16, .mStart = 50, .durationInfinity = 1800, .limitInfinity = 86400};
			configs->Set(store);
			progress = DataManager::Get<DataWorldTourProgress>();
		}
		static std::string Before(double seconds) { return DateTimeUtils::ToStringFormatExact(Clock::Now().AddSeconds(-seconds)); }

		DataWorldTourProgress* progress = nullptr;
	};
}

TEST_F(WorldTourHeartControllerTest, ComeBackOneAfterTheOther) {
	const struct {
		const char* what;
		int hearts;
		std::string since;
		int interval;
		int after;
		int left;
	} cases[] = {
		{"the first was just lost", 4, Before(0), 3600, 4, 3600},
		{"an hour is over", 4, Before(3600), 3600, 5, 0},
		{"two are back, and the next sets out now", 2, Before(7300), 3600, 4, 3600},
		{"never more than all", 0, Before(1e9), 3600, 5, 0},
		{"full, with an old time", 5, Before(100), 3600, 5, 0},
		{"a clock that was set back", 1, Before(-1e6), 3600, 1, 3600},
		{"no interval at all", 1, Before(3600), 0, 2, 3600},
	};
	for (const auto& [what, hearts, since, interval, after, left] : cases) {
		settings->world_tour_live_refill_interval = interval;
		progress->SetTotalHearts(hearts);
		progress->SetString(Hearts::KeyTimeHeart, since);
		Hearts::Refill();
		EXPECT_EQ(Hearts::GetCurrentHeart(), after) << what;
		EXPECT_EQ(Hearts::GetTimeRemainHeart(), left) << what;
	}
}

TEST_F(WorldTourHeartControllerTest, AreSpentUnlessTheyAreUnlimited) {
	EXPECT_EQ(Hearts::GetCurrentHeart(), 5);
	EXPECT_FALSE(WorldTourUserDataUtils::NeedPushAllData()) << "nothing has changed";
	Hearts::AddTimeSecondsInfinity(10);
	Hearts::SubHeart();
	EXPECT_EQ(Hearts::GetCurrentHeart(), 5);
	EXPECT_FALSE(Hearts::CheckHasTimeHeart());
	Clock::Advance(11);
	for (int i = 0; i < 6; i++) {
		Hearts::SubHeart();
	}
	EXPECT_EQ(Hearts::GetCurrentHeart(), 0);
	EXPECT_TRUE(Hearts::CheckHasTimeHeart() && !Hearts::CheckHasTimeInfinity());
	Hearts::AddHeart(3);
	Hearts::AddHeart(5);
	EXPECT_EQ(Hearts::GetCurrentHeart(), 5);
}

TEST_F(WorldTourHeartControllerTest, AreUnlimitedForADayAtMost) {
	for (auto [left, more, together] : {std::tuple(80000, 10000, 86400), {-7 * 86400, 3600, 3600}, {100, 50, 150}, {100, -60, 40}}) {
		progress->SetString(Hearts::KeyTimeInfinity, Before(-left));
		Hearts::AddTimeSecondsInfinity(more);
		EXPECT_EQ(Hearts::GetTotalTimeRemainInfinity(), together) << left << " " << more;
	}
	Hearts::SetTimeInfinity(30);
	EXPECT_EQ(Hearts::GetTotalTimeRemainInfinity(), 30);
	progress->SetString(Hearts::KeyTimeInfinity, Before(-1e8));
	EXPECT_EQ(Hearts::GetTotalTimeRemainInfinity(), 86400) << "the device's clock was years ahead, and is right again";
	Hearts::DeleteKeyCountInfinity();
	Clock::Advance(5 * 3600);
	EXPECT_EQ(Hearts::GetTimeRemainInfinityDaily(), 1200);
	Hearts::DeleteKeyCountInfinity();
	Hearts::GetTimeRemainInfinityDaily();
	EXPECT_FALSE(Hearts::CheckHasTimeInfinity()) << "once a day";
}

TEST_F(WorldTourHeartControllerTest, ComeWithTwoVideosADay) {
	for (int day = 0; day < 2; day++) {
		for (int i = 0; i < 2; i++) {
			EXPECT_TRUE(WorldTourManager::CanWatchAdsHeart());
			WorldTourManager::OnWatchAdsHeartSuccess();
		}
		EXPECT_FALSE(WorldTourManager::CanWatchAdsHeart());
		WaitHours(13);
	}
}
