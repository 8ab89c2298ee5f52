#include "engine/play/ScriptPlayer.h"
#include "engine/values/Strings.h"
#include "game/start/GameManager.h"
#include "tests/support/PlayGame.h"
#include "tests/support/TestFolder.h"
#include "tests/support/TestGameServer.h"

#include <gtest/gtest.h>

// The whole game: a new player's start leaves out the remote configuration and the downloads, and goes through the rest. All
// of that is made up for behind the first map. A link that has opened the game waits until then, too.
TEST(FirstMapTest, MakesUpForAShortStart) {
	std::string links;
	ScriptPlayer::AddCommand("look_at_link", "", [&links](ScriptPlayer::Words) -> Routine {
		links += std::to_string(int(GameManager::Instance()->deepLinkAction)) + " ";
		co_return;
	});
	TestGameServer server;
	TestFolder folder;
	std::string asked;
	auto play = [&](const std::string& script) {
		EXPECT_EQ(PlayGame(script, {.data = folder / "data", .link = "brindle://open?evt_wt=1", .server = server.Url()}), 0);
		asked = server.Commands();
	};
	auto count = [&](const std::string& command) {
		int times = 0;
		for (size_t place = 0; (place = asked.find(command + " ", place)) != std::string::npos; place++) {
			times++;
		}
		return times;
	};
	play("taught\nend won 90 20 10 9\nwait btnGreat 10\nlook_at_link\ntap btnGreat\nsleep 5\nlook_at_link\n");
	EXPECT_EQ(links, "3 0 ");
	EXPECT_EQ(count("utc"), 2) << asked;
	EXPECT_EQ(count("user_login_by_device_id"), 2) << asked;
	EXPECT_EQ(count("/remote_config.json"), 1) << "or whoever has a new phone would miss the restaurants that are downloaded";
	EXPECT_EQ(count("/files/tables/table_map.json"), 1) << asked;
	play("sleep 5\n");
	EXPECT_EQ(count("utc"), 1) << asked;
	EXPECT_EQ(count("user_login_by_device_id"), 1) << asked;
	EXPECT_EQ(count("/remote_config.json"), 1);
	EXPECT_GE(count("/utc_config.json"), 1);
}

// In the last second of the calendar, no sum of times would have a result.
TEST(FirstMapTest, IsReachedWhateverTheServersClockSays) {
	TestGameServer server;
	server.Order("user_login_by_device_id", {[](Server::WebAnswer& answer) {
		answer.body = Strings::Replace(answer.body, "2026/06/01 12:00:00", "9999/12/31 23:59:59");
	}, true});
	EXPECT_EQ(PlayGame("taught\nsleep 3\nend won 90 20 10 9\nexpect txtLevel \"Level 1 complete!\" 10\nexpect txtTotalCoin \"120\" 10\n"
		"wait btnGreat 10\ntap btnGreat\nwait UILevelGoal/btnPlay 20\n", {.server = server.Url()}), 0);
}
