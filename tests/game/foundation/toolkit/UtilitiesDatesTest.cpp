#include "engine/storage/Preferences.h"
#include "engine/values/Clock.h"
#include "game/foundation/toolkit/Utilities.Calendar.h"
#include "game/foundation/toolkit/Utilities.Dates.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

namespace Utilities = QuillBarrow::Utilities;

namespace {
	class UtilitiesDatesTest : public testing::Test {
	protected:
		void SetUp() override { Clock::SetManual(DateTime(2026, 7, 5, 9, 30, 0, TimeKind::Local)); } // a Sunday
		void TearDown() override {
			Clock::UseSystem();
			Preferences::DeleteAll();
		}
	};
}

TEST_F(UtilitiesDatesTest, OnceADayAndOnceAnHour) {
	EXPECT_FALSE(Utilities::WasPrefToday("day", false));
	EXPECT_FALSE(Preferences::HasKey("day"));
	EXPECT_FALSE(Utilities::WasPrefToday("day"));
	EXPECT_TRUE(Utilities::WasPrefToday("day"));
	EXPECT_FALSE(Utilities::WasPrefToday_Hour("hour"));
	EXPECT_EQ(Preferences::GetString("hour"), "07/05/2026 9h");
	Clock::Advance(3600);
	EXPECT_TRUE(Utilities::WasPrefToday("day"));
	EXPECT_FALSE(Utilities::WasPrefToday_Hour("hour"));
	EXPECT_TRUE(Utilities::WasPrefToday_Hour("hour"));
	Clock::Advance(24 * 3600);
	EXPECT_FALSE(Utilities::WasPrefToday("day"));
}

TEST_F(UtilitiesDatesTest, Flags) {
	EXPECT_TRUE(Utilities::GetPlayerPrefsBool("flag", true));
	Utilities::SetPlayerPrefsBool("flag", false);
	EXPECT_FALSE(Utilities::GetPlayerPrefsBool("flag", true));
	Preferences::SetInt("flag", 2);
	EXPECT_FALSE(Utilities::GetPlayerPrefsBool("flag", true));
}

TEST_F(UtilitiesDatesTest, LengthsOfTime) {
	struct Case {
		int seconds;
		bool days;
		bool hours;
		const char* text;
	};
	for (const Case& row : {
			Case{0, false, false, "0s"}, Case{59, false, false, "59s"}, Case{3725, false, false, "1h 2m 5s"}, Case{3605, false, false, "1h 5s"},
			Case{90'061, false, false, "1d 1h 1m"}, Case{60, false, true, "0h 1m"}, Case{0, true, false, "0d 0h 0m"}}) {
		EXPECT_EQ(Utilities::GetTimeSpanString(row.seconds, row.days, row.hours), row.text);
	}
	Utilities::TimeTick(true);
	Clock::Advance(2.5);
	EXPECT_EQ(Utilities::TimeTick(false), 2.5f);
}

TEST_F(UtilitiesDatesTest, Dates) {
	EXPECT_EQ(Utilities::UnixTimeToDateTime(1999), DateTime(1970, 1, 1, 0, 0, 1));
	EXPECT_EQ(Utilities::UnixTimeToDateTime(-1999), DateTime(1969, 12, 31, 23, 59, 59));
	EXPECT_EQ(Utilities::FirstDateOfWeek(), DateTime(2026, 6, 29));
	EXPECT_EQ(Utilities::GetMonthName(2), "February");
	EXPECT_EQ(Utilities::GetMonthName(2, 2020, "MM"), "02");
	LogLines log;
	EXPECT_EQ(Utilities::GetMonthName(13), "");
	EXPECT_EQ(log.Count("(GetMonthName) error!"), 1u);
	EXPECT_EQ(Utilities::Parse("2026/12/31", DateTime()), DateTime(2026, 12, 31));
	EXPECT_EQ(Utilities::Parse("soon", DateTime(2026, 1, 2)), DateTime(2026, 1, 2));
}
