#include "game/spare/NimPlayerPrefs.h"

#include "engine/storage/Preferences.h"

#include <gtest/gtest.h>

namespace Prefs = Nim::Tools::NimPlayerPrefs;

namespace {
	struct Dish {
		int id = 0;
		std::string name;
		RECORD(id, name)
	};
}

TEST(NimPlayerPrefs, GivesBackEachTypeAndADefaultForTheUnreadable) {
	EXPECT_TRUE(Prefs::GetBool("bool", true));
	Prefs::SetBool("bool", true, true);
	EXPECT_EQ(Prefs::GetInt("bool"), 1);
	Prefs::SetInt("bool", 2);
	EXPECT_FALSE(Prefs::GetBool("bool", true)) << "only 1 is true";

	for (double value : {0.1, 1.0 / 3, -1e300, 5e-324, 123456789012345678.0}) {
		Prefs::SetDouble("double", value);
		EXPECT_EQ(Prefs::GetDouble("double"), value);
	}
	DateTime noon(2026, 5, 1, 12, 0, 0, TimeKind::Utc);
	Prefs::SetDateTime("date", noon);
	EXPECT_EQ(Prefs::GetDateTime("date"), noon);
	EXPECT_EQ(Prefs::GetDateTime("date").Kind(), TimeKind::Utc);
	for (const char* bad : {"", "soon"}) {
		Prefs::SetString("double", bad);
		Prefs::SetString("date", bad);
		EXPECT_EQ(Prefs::GetDouble("double", 4.5), 4.5);
		EXPECT_EQ(Prefs::GetDateTime("date"), Prefs::DEFAULT_DATE_TIME);
	}

	Prefs::SetObjectValue<Dish>("dish", Dish{4, "Soup"});
	EXPECT_EQ(Prefs::GetObjectValue<Dish>("dish")->name, "Soup");
	Prefs::SetObjectValue<Dish>("dish", std::nullopt);
	EXPECT_FALSE(Prefs::GetObjectValue<Dish>("dish"));
	Prefs::DeleteAll();
	EXPECT_FALSE(Prefs::HasKey("dish"));
}
