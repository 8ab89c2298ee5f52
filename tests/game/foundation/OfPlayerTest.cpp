#include "game/foundation/OfPlayer.h"

#include <gtest/gtest.h>

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace {
	enum class GuestMood { Calm, Angry };

	struct SomeGuest {
		std::string name = "nobody";
		int dishes = 0;
	};

	struct Remembered {
		static inline OfPlayer<int> wins;
		static inline OfPlayer<int> restaurant{1};
		static inline OfPlayer<bool> isAsked;
		static inline OfPlayer<GuestMood> mood{GuestMood::Angry};
		static inline OfPlayer<std::string> text{"none"};
		static inline OfPlayer<std::vector<int>> bought;
		static inline OfPlayer<std::map<int, int>> counts{{{1, 5}}};
		static inline OfPlayer<std::shared_ptr<SomeGuest>> team;
		static inline OfPlayer<std::optional<SomeGuest>> offer;
		static inline OfPlayer<SomeGuest> guest;
	};
}

TEST(OfPlayer, ReadsAndChangesLikeThePlainValue) {
	AnyOfPlayer::ResetAll();
	Remembered::wins++;
	++Remembered::wins;
	Remembered::wins += 3;
	Remembered::wins -= 1;
	const int sum = Remembered::wins + Remembered::restaurant;
	EXPECT_EQ(sum, 5);
	EXPECT_EQ(Remembered::wins > 3 ? Remembered::wins : 7, 4);
	EXPECT_EQ("level " + std::to_string(Remembered::wins), "level 4");
	Remembered::wins = Remembered::restaurant = 2;
	Remembered::wins = Remembered::restaurant;
	EXPECT_EQ(Remembered::wins, Remembered::restaurant);
	EXPECT_FALSE(Remembered::isAsked || !Remembered::wins);
	Remembered::text += "!";
	EXPECT_EQ(Remembered::text, "none!");
	Remembered::bought = {1, 2};
	Remembered::bought.push_back(3);
	const std::vector<int> copy = Remembered::bought;
	EXPECT_EQ(copy, Remembered::bought);
	EXPECT_TRUE(Remembered::team == nullptr && !Remembered::offer);
	Remembered::offer = SomeGuest{"Mia", 1};
	Remembered::guest = *Remembered::offer;
	EXPECT_EQ(Remembered::guest.name, "Mia");
	Remembered::offer = {};
	EXPECT_FALSE(Remembered::offer);
	EXPECT_EQ(std::exchange(Remembered::wins, {}), 2);
	EXPECT_EQ(std::exchange(Remembered::bought, {}).size(), 3u);
	auto before = Remembered::text;
	Remembered::text = "new";
	EXPECT_EQ(before, "none!");
	AnyOfPlayer::ResetAll();
	EXPECT_EQ(before, "none!") << "only the variable itself is the player's";
}

TEST(OfPlayer, GoesBackToItsBeginning) {
	Remembered::wins = Remembered::restaurant = 8;
	Remembered::isAsked = true;
	Remembered::mood = GuestMood::Calm;
	Remembered::text = "some";
	Remembered::bought = {1, 2};
	Remembered::counts[1] = Remembered::counts[2] = 7;
	Remembered::team = std::make_shared<SomeGuest>();
	Remembered::offer = SomeGuest();
	Remembered::guest.dishes = 4;
	AnyOfPlayer::ResetAll();
	EXPECT_EQ(Remembered::wins, 0);
	EXPECT_EQ(Remembered::restaurant, 1);
	EXPECT_FALSE(Remembered::isAsked);
	EXPECT_TRUE(Remembered::mood == GuestMood::Angry);
	EXPECT_EQ(Remembered::text, "none");
	EXPECT_TRUE(Remembered::bought.empty());
	EXPECT_EQ(Remembered::counts, (std::map<int, int>{{1, 5}}));
	EXPECT_EQ(Remembered::team, nullptr);
	EXPECT_FALSE(Remembered::offer);
	EXPECT_EQ(Remembered::guest.dishes, 0);
}
