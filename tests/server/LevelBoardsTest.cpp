#include "tests/support/TestPhone.h"

#include <gtest/gtest.h>

namespace {
	struct LevelBoardsTest : testing::Test {
		void SetUp() override {
			anna.Login();
			ben.Login();
		}
		static Json Ask(TestPhone& phone, const std::string& command, const std::string& level = "3", const std::string& score = "") {
			return phone.Ask("highscore_level_" + command, {{"rest_id", "1"}, {"tier", "1"}, {"level", level}, {"score", score}});
		}
		// "Tilly 900, Sol 800, "
		static std::string Names(const Json& rows) {
			std::string names;
			for (const Json& row : rows.Items()) {
				names += row["name"].Text() + " " + row["score"].Text() + ", ";
			}
			return names;
		}

		TestGameServer server;
		TestPhone anna{server, "anna"};
		TestPhone ben{server, "ben"};
	};
}

TEST_F(LevelBoardsTest, RankPlayersAmongTheRegulars) {
	EXPECT_EQ(Ask(anna, "add", "3", "850")["data"].ToText(), R"({"rest_id":1,"tier":1,"level":3,"score":850})");
	EXPECT_EQ(Ask(anna, "add", "3", "20")["data"]["score"].Int(), 850) << "the best one stays";
	const std::string guest = "Guest" + std::to_string(anna.user);
	const std::string list = "Tilly 900, " + guest + " 850, Sol 800, Gus 700, Pip 600, Lola 500, Bruno 400, Rosa 300, Kofi 200, Mina 100, ";
	const Json board = Ask(anna, "get_global")["data"];
	EXPECT_EQ(Names(board["global"]), list);
	EXPECT_EQ(board["me"]["rank"].Int(), 2);
	EXPECT_EQ(Names(Ask(anna, "get_friend")["data"]), list);
	EXPECT_EQ(Ask(ben, "get_global")["data"]["me"]["rank"].Int(), 11) << "after all others";
	EXPECT_EQ(Names(Ask(ben, "get_friend")["data"]).find("Guest"), std::string::npos) << "she is no friend of his";
	EXPECT_EQ(Ask(ben, "get_global", "4")["data"]["global"].Size(), 9u) << "another level";

	EXPECT_EQ(Names(Ask(anna, "get_team")["data"]), list) << "without a team there are friends";
	ben.Ask("team_create", {{"team_name", "Cooks"}});
	EXPECT_EQ(Ask(ben, "get_team")["data"].ToText(), "[]");
	anna.Ask("team_join", {{"team_id", "4"}});
	EXPECT_EQ(Names(Ask(ben, "get_team")["data"]), guest + " 850, ");

	const std::string scores = R"([{"resId":1,"levelStage":1,"levelId":3,"coinEarn":860}])";
	EXPECT_EQ(ben.Ask("highscore_level_add_multi", {{"scores", scores}})["data"]["data"].ToText(), scores);
	EXPECT_EQ(Ask(ben, "get_me")["data"]["score"].Int(), 860);
	EXPECT_EQ(ben.Ask("highscore_level_add", {{"rest_id", "20260601"}, {"tier", "0"}, {"level", "10"}, {"score", "9999"}})["status"].Text(), "1")
		<< "that is no restaurant, but a contest";
}

TEST_F(LevelBoardsTest, ListsNeedNamesAndPictures) {
	anna.Push({{"cr_i", R"({"total_stars":30})"}});
	anna.Ask("team_create", {{"team_name", "Cooks"}, {"team_avatar_id", "7"}});
	const std::string id = std::to_string(anna.user);
	const Json players = anna.Ask("user_info_get_list", {{"user_ids", "[9," + id + ",999]"}})["data"];
	EXPECT_EQ(players.Size(), 2u);
	const Json tilly = Json::Parse(players["9"].Text());
	EXPECT_EQ(tilly["name"].Text() + tilly["avatar_id"].Text() + "/" + tilly["star"].Text() + "/" + tilly["team_id"].Text(), "Tilly9/180/3");
	const Json own = Json::Parse(players[id].Text());
	EXPECT_EQ(own["star"].Int() + own["team_id"].Int() + own["leader"].Int(), 35);

	const Json teams = anna.Ask("team_info_get_list", {{"team_ids", "[0,4]"}})["data"];
	EXPECT_EQ(teams["0"].Text(), "{}") << "whoever has no team stands for this one";
	const Json team = Json::Parse(teams["4"].Text());
	EXPECT_EQ(team["name"].Text() + team["avatar_id"].Text() + "/" + team["member"].Text() + "/" + team["score"].Text(), "Cooks7/1/30");
}

// A name that can't be read would hide all that stand behind it in the lists of others.
TEST_F(LevelBoardsTest, StarsAreANumberWhateverAGameSends) {
	for (const auto& [sent, shown] : {std::pair(R"("many")", 0), {"1e300", 1000000}, {"[7]", 0}, {"-5", 0}, {"99999999999", 1000000}, {"null", 0}, {"2.5", 2}, {"31", 31}}) {
		anna.Push({{"cr_i", R"({"total_stars":)" + std::string(sent) + "}"}});
		const std::string id = std::to_string(anna.user);
		const Json player = Json::Parse(ben.Ask("user_info_get_list", {{"user_ids", "[" + id + "]"}})["data"][id].Text());
		EXPECT_EQ(player["star"].ToText(), std::to_string(shown)) << sent;
	}
}

// Each names the other in the social network.
TEST_F(LevelBoardsTest, FriendsKnowEachOther) {
	TestPhone carla(server, "carla");
	for (TestPhone* phone : {&anna, &ben, &carla}) {
		phone->Connect(phone->name, "proof of " + phone->name);
		Ask(*phone, "add", "3", "850");
	}
	anna.Ask("friend_add_facebook_friends", {{"friend_fb_ids", R"(["ben","carla","nobody"])"}});
	EXPECT_EQ(anna.Ask("friend_get_all")["data"].ToText(), "[]") << "whoever guesses learns nothing";
	ben.Ask("friend_add_facebook_friends", {{"friend_fb_ids", R"(["anna"])"}});
	EXPECT_EQ(anna.Ask("friend_get_all")["data"].ToText(), "[\"" + std::to_string(ben.user) + "\"]");
	const std::string ids = Json::List({ben.user, carla.user}).ToText();
	const Json players = anna.Ask("user_info_get_list", {{"user_ids", ids}})["data"];
	EXPECT_EQ(Json::Parse(players[std::to_string(ben.user)].Text())["username"].Text(), "ben");
	EXPECT_EQ(Json::Parse(players[std::to_string(carla.user)].Text())["username"].Text(), "");
	const std::string scores = Names(Ask(ben, "get_friend")["data"]);
	EXPECT_NE(scores.find("anna 850"), std::string::npos) << scores;
	EXPECT_EQ(scores.find("carla"), std::string::npos);
}
