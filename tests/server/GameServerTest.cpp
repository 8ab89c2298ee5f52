#include "tests/support/TestPhone.h"

#include <gtest/gtest.h>

using namespace Server;

// What the server does for every feature, with commands that only these tests have.
class GameServerTest : public testing::Test {
protected:
	TestGameServer server;
	TestPhone phone{server, "phone"};
};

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
