#include "tests/support/TestPhone.h"

#include <gtest/gtest.h>

using namespace Server;

// What the server does for every feature, with commands that only these tests have.
class GameServerTest : public testing::Test {
protected:
	TestGameServer server;
	TestPhone phone{server, "phone"};
};

TEST_F(GameServerTest, SendsNobodyTheMailsOfDaysBefore) {
	const auto heads = [](TestPhone& reader) {
		reader.Login();
		std::string titles;
		for (const Json& mail : reader.Ask("email_user_get_new")["data"].Items()) {
			titles += mail["title"].Text() + " ";
		}
		return titles;
	};
	phone.Login();
	server.Advance(24 * 60 * 60);
	server.Do([](GameServer& game) {
		for (const char* day : {"2026/06/01", "2026/06/02"}) { // as somebody writes them by hand, at noon
			game.database.Run("INSERT INTO mails (email_type, title, content, sent_by, time_send) VALUES (0, ?1, '', '', ?1 || ' 12:00:00')", {day});
		}
	});
	server.Advance(60 * 60);
	TestPhone newcomer(server, "newcomer");
	EXPECT_EQ(heads(newcomer), "2026/06/02 ");
	EXPECT_EQ(heads(phone), "2026/06/02 2026/06/01 ");
}

TEST_F(GameServerTest, LetsTheBannedDoNothingButLogIn) {
	phone.Login();
	server.Do([](GameServer& game) { game.database.Run("UPDATE players SET is_banned = 1"); });
	EXPECT_EQ(phone.Ask("team_create", {{"team_name", "Cooks"}})["status"].Text(), "1");
	EXPECT_EQ(phone.Login()["data"]["is_banned"].Int(), 1);
	server.Do([](GameServer& game) { game.database.Run("UPDATE players SET is_banned = 0"); });
	EXPECT_EQ(phone.Ask("team_create", {{"team_name", "Cooks"}})["status"].Text(), "0");
}

static int timesMade = 0;
static Json GetBest(Call& call) {
	Json best = call.Recent("best", 10, [] { return Json(++timesMade); });
	if (call.Int("fails")) {
		throw Refusal();
	}
	return best;
}
REGISTER_FREE_COMMAND(GetBest, "test_best")

TEST_F(GameServerTest, MakesAListOfTheBestOnceInAWhile) {
	timesMade = 0;
	phone.Ask("test_best", {{"fails", "1"}});
	EXPECT_EQ(phone.Ask("test_best")["data"].Int(), 2) << "what was refused isn't kept";
	server.Advance(9);
	EXPECT_EQ(phone.Ask("test_best")["data"].Int(), 2);
	server.Advance(1);
	EXPECT_EQ(phone.Ask("test_best")["data"].Int(), 3);
}
