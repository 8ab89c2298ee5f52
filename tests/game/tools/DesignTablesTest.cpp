#include "engine/network/Http.h"
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/testers/CheatRestaurantManager.h"
#include "tests/game/level/LevelContent.h"
#include "tests/support/TestServer.h"

// The testers' panel fetches newer tables for restaurants that came with the game.
class DesignTables : public LevelContent {
protected:
	void SetUp() override {
		LevelContent::SetUp();
		for (const char* name : {"Restaurant", "Items", "Customers"}) {
			Write(Restaurant(name), R"({"items": []})");
		}
		Write(Restaurant("DataFile"), Levels(50));
		Write("content/resources/BuildSettings.json", R"({"sheet_id": "S", "export_url": ")" + server.Url("/exec?sheet_id={0}&action={1}") + "\"}");
		Node::Create("loader")->Add<LoadRestaurantManager>();
		Node* original = Template::Read("panel +CheatRestaurantManager\n\ttxtLog1 +Text\n\ttxtLog2 +Text\n", "test");
		panel = original->Clone()->Get<CheatRestaurantManager>();
		Template::Discard(original);
	}

	static std::string Levels(int goal) {
		return Format("{{\"levels\": [{{\"classes\": [{{\"gameplay\": {{\"isFinish\": 1, \"winScore\": {0}}}}}]}}]}}", goal);
	}
	// What the panel says once the answer is there.
	std::string Fetch(const std::string& answer) {
		server.On("/exec", {.body = answer});
		panel->ClickDownloadConfig();
		Http::Wait();
		Http::Poll();
		return panel->node->Find("txtLog2")->Get<Text>()->GetText();
	}
	int GetGoal() { return levels->GetGameplayData(1, 1, 1)->winScore; }

	TestServer server;
	CheatRestaurantManager* panel = nullptr;
};

TEST_F(DesignTables, ReplaceLevelsOnlyWithLevels) {
	const std::string copy = folder / "data/RuntimeData/Downloaded/Restaurant/Restaurant_1/";
	for (const std::string& wrong : {TestReply::Page(200).body, std::string(R"({"error": "sign in"})"), std::string("[]")}) {
		EXPECT_TRUE(Fetch(wrong).ends_with(" ERROR")) << wrong;
		EXPECT_EQ(GetGoal(), 50);
		EXPECT_FALSE(Files::FolderExists(copy));
	}
	EXPECT_TRUE(Fetch("").ends_with(" is empty"));

	std::string said = Fetch(Levels(70));
	EXPECT_TRUE(said.ends_with(" COMPLETE")) << said << log.Text();
	EXPECT_EQ(GetGoal(), 70);
	EXPECT_EQ(server.Requests().back().path, "/exec?sheet_id=S&action=export_gameplay&rest_id=1");
	EXPECT_TRUE(Files::Exists(copy + "Items.json")) << "a file alone isn't a restaurant";
	EXPECT_TRUE(LoadRestaurantManager::LoadResourceFromLocal(1));
	EXPECT_TRUE(Fetch(TestReply::Page(200).body).ends_with(" ERROR"));
	EXPECT_EQ(GetGoal(), 70);
	EXPECT_TRUE(Fetch(Levels(80)).ends_with(" COMPLETE"));
	EXPECT_EQ(GetGoal(), 80);
}
