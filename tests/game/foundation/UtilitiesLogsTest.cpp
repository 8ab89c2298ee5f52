#include "game/foundation/Utilities.Logs.h"
#include "game/foundation/toolkit/Utilities.Descriptions.h"

#include "engine/core/Scenes.h"

#include <gtest/gtest.h>

#include <map>

namespace Utilities = QuillBarrow::Utilities;

class UtilitiesLogsTest : public testing::Test {
protected:
	void SetUp() override {
		subscription = Log::Subscribe([this](const LogMessage& message) { lines.push_back(message.text); });
	}
	void TearDown() override {
		Log::Unsubscribe(subscription);
		Scenes::Clear();
	}
	std::string Last() const { return lines.empty() ? "" : lines.back(); }

	int subscription = 0;
	std::vector<std::string> lines;
};

TEST_F(UtilitiesLogsTest, JoinsValues) {
	Node* grill = Node::Create("grill");
	EXPECT_EQ(Utilities::CreateLogContent("a", 1, true, nullptr, grill), "a | 1 | True | null | grill");
	EXPECT_EQ(Utilities::CreateLogContent(), std::nullopt);
	EXPECT_EQ(Utilities::CreateLogContent_Lines(0.5f, std::string("b")), "0.5\nb");
	EXPECT_EQ(Utilities::CreateLogContent_List(std::vector<int>()), std::nullopt);
	EXPECT_EQ(Utilities::CreateLogContent_List(std::vector<int>{4}), "4");
	EXPECT_EQ(Utilities::CreateLogContent_List(std::vector<Node*>{grill, nullptr}, false), "grill\nnull");
}

TEST_F(UtilitiesLogsTest, WritesColouredLines) {
	Utilities::LogGreen("m", 1, Node::Create("o"));
	EXPECT_EQ(Last(), "<color=green>m | 1 | o</color>");
	Utilities::LogError("m");
	EXPECT_EQ(Last(), "m");
	size_t count = lines.size();
	Utilities::LogCondidion("m", false, 1);
	EXPECT_EQ(lines.size(), count);
	Utilities::LogCondidion("m", true);
	EXPECT_EQ(Last(), "<color=blue>m | </color>");
	Utilities::LogConditionPurple("m", true, 1, 2);
	EXPECT_EQ(Last(), "<color=purple>m | 1 | 2</color>");
	Utilities::LogDictionary(std::map<std::string, int>{{"a", 1}, {"b", 2}}, "T");
	EXPECT_EQ(Last(), "T\n\na - 1\n\nb - 2\n");
	Utilities::LogDictionary(std::map<std::string, int>());
	EXPECT_EQ(Last(), "LogDictionary - Dictionary is null!");
}

TEST_F(UtilitiesLogsTest, DescribesObjects) {
	Node* parent = Node::Create("parent");
	Node* child = Node::Create("child", parent);
	child->SetLocalPosition({1, 2, 0});
	parent->SetActive(false);
	std::string text = Utilities::LogGameobject(child);
	EXPECT_NE(text.find("name: child, scale: (1.0, 1.0, 1.0)"), std::string::npos) << text;
	EXPECT_NE(text.find("local pos: (1.0, 2.0, 0.0)"), std::string::npos) << text;
	EXPECT_NE(text.find("active: True, active in hier: False"), std::string::npos) << text;
	EXPECT_EQ(Utilities::LogGameobject(nullptr), "null");
	EXPECT_EQ(Utilities::GetVariableName("player->wallet.score"), "score");
	EXPECT_THROW(Utilities::GetVariableName("1 + 2"), Error);
}
