#include "engine/storage/Json.h"
#include "game/data/GameRewards.h"

#include <gtest/gtest.h>

static GameRewardItem Line(REWARD_TYPE type, int quantity) {
	GameRewardItem line;
	line.type = type;
	line.quantity = quantity;
	return line;
}

static std::string Describe(const std::vector<GameRewardItem>& lines) {
	std::string text;
	for (const GameRewardItem& line : lines) {
		text += std::to_string(int(line.type)) + ":" + std::to_string(line.quantity) + " ";
	}
	return text;
}

TEST(GameRewards, MergesLinesOfTheSameKindOnce) {
	std::vector<GameRewardItem> first = {Line(REWARD_TYPE::GEM, 10)};
	std::vector<GameRewardItem> second = {Line(REWARD_TYPE::GEM, 5), Line(REWARD_TYPE::GEM, 7), Line(REWARD_TYPE::COIN, 100)};
	GameRewards::TotalGameReward(first, second);
	EXPECT_EQ(Describe(first), "1:15 1:7 0:100 ");
	EXPECT_EQ(Describe(second), "1:7 0:100 ");

	GameRewards::AdToListReward(first, Line(REWARD_TYPE::GEM, 1));
	GameRewards::AdToListReward(first, Line(REWARD_TYPE::KEY, 2));
	EXPECT_EQ(Describe(first), "1:16 1:7 0:100 11:2 ");
}

TEST(GameRewards, AreReadFromTablesWithGaps) {
	auto rewards = Json::Read<GameRewards>(R"({"config":[{"type":-1,"resId":5},{"quantity":250,"icon":null},{"type":99}]})");
	ASSERT_EQ(rewards->config.size(), 3u);
	EXPECT_EQ(rewards->config[0].type, REWARD_TYPE::RESTAURANT);
	EXPECT_EQ(rewards->config[0].resId, 5);
	EXPECT_EQ(rewards->config[1].type, REWARD_TYPE::COIN);
	EXPECT_EQ(int(rewards->config[2].type), 99);
	EXPECT_TRUE(rewards->HasReward()) << "whatever the quantities";
	EXPECT_FALSE(Json::Read<GameRewards>(R"({"config":null})")->HasReward());
}

TEST(GameRewards, AreWrittenAsPlayersReadThem) {
	struct Case {
		REWARD_TYPE type;
		int quantity;
		const char* text;
	};
	for (Case one : {Case{REWARD_TYPE::GEM, 50, "50"}, {REWARD_TYPE::HEART_ONE, 2, "x2"}, {REWARD_TYPE::HEART, 0, "0s"},
			 {REWARD_TYPE::COMBO_UNLIMIT, 3605, "1h  5s"}, {REWARD_TYPE(99), 4, "x4"}}) {
		EXPECT_EQ(Line(one.type, one.quantity).GetQuantityText(), one.text) << int(one.type);
	}
}
