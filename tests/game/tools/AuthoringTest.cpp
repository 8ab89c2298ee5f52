#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/device/Device.h"
#include "engine/motion/SkeletonView.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/Text.h"
#include "game/data/EncryptUtils.h"
#include "game/level/kitchen/components/InteractToChangeState.h"
#include "game/tools/authoring/EditorDataMan.h"
#include "game/tools/authoring/EncryptJsonEditor.h"
#include "game/tools/authoring/GameplayConfigPacker.h"
#include "game/tools/authoring/Packers.h"
#include "game/tools/authoring/ResourceFiles.h"
#include "game/tools/authoring/TMPInteractSupport.h"
#include "game/tools/authoring/TextTitleStyleEditor.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {
	class Authoring : public testing::Test {
	protected:
		void SetUp() override { std::filesystem::current_path(std::string(folder)); }
		void TearDown() override {
			std::filesystem::current_path(home);
			Scenes::Clear();
		}

		const std::filesystem::path home = std::filesystem::current_path();
		TestFolder folder;
	};
}

TEST_F(Authoring, KeepsFlagsInAFile) {
	using QuillBarrow::EditorDataMan;
	auto* flags = Node::Create("flags")->Add<EditorDataMan>();
	flags->Write();
	EXPECT_FALSE(Files::Exists(EditorDataMan::GetPath()));
	flags->list = {{"grid", "2"}, {"sound", "yes"}, {"none", "0"}};
	flags->Write();
	EXPECT_TRUE(EditorDataMan::IsTrue("grid"));
	EXPECT_FALSE(EditorDataMan::IsTrue("sound"));
	EXPECT_FALSE(EditorDataMan::IsTrue("none"));
	EXPECT_FALSE(EditorDataMan::IsTrue("Grid"));
	EXPECT_EQ(EditorDataMan::Get("sound")->value, "yes");
}

TEST_F(Authoring, EnciphersEachFileOnce) {
	Files::SetContent(folder / "content");
	Files::MakeFolder(folder / "content/resources/Tables");
	Files::MakeFolder(folder / "content/assets/encrypt_res/Restaurant_1/deeper");
	Files::Write(folder / "content/resources/BuildSettings.json", R"({"text_password": "pan", "text_salt": "MTIzNDU2Nzg="})");
	Files::Write(folder / "content/resources/Tables/menu.json", R"({"a": 1})");
	const std::string restaurant = folder / "content/assets/encrypt_res/Restaurant_1/";
	for (const char* name : {"DataFile.json", "notes.txt", "deeper/Items.json"}) {
		Files::Write(restaurant + name, R"({"b": 2})");
	}
	auto* cipher = Node::Create("cipher")->Add<EncryptJsonEditor>();
	cipher->listJsonFiles = {"Tables/menu"};
	cipher->EncyrptRestaurantFolder();
	cipher->EncyrptRestaurantFolder();
	EXPECT_EQ(EncryptUtils::DecryptStringEditor(Files::ReadText(restaurant + "DataFile.json")), R"({"b": 2})");
	EXPECT_EQ(Files::ReadText(restaurant + "notes.txt"), R"({"b": 2})");
	EXPECT_EQ(Files::ReadText(restaurant + "deeper/Items.json"), R"({"b": 2})");
	cipher->Encrypt();
	cipher->Decrypt();
	EXPECT_EQ(EncryptUtils::DecryptStringEditor(Files::ReadText(folder / "Json_Files/encrypt/menu.json")), R"({"a": 1})");
	EXPECT_EQ(Files::ReadText(folder / "Json_Files/decrypt/menu.json"), R"({"a": 1})");
	Files::SetContent("");
}

TEST_F(Authoring, NamesTheAtlasesOfAWholeRestaurant) {
	Node* scene = Node::Create("scene");
	Node* layer = Node::Create("layer", scene);
	auto* wall = Node::Create("Wall", layer)->Add<ResourceFiles>();
	auto* grill = Node::Create("Grill", Node::Create("other layer", scene))->Add<ResourceFiles>();
	grill->node->Add<SkeletonView>();
	EXPECT_THROW(grill->data.SetInfo(grill->node), Error);
	Device::SetClipboard("twelve");
	wall->SetAllFromClipboard();
	EXPECT_EQ(wall->data.atlasName, "Atlas");
	Device::SetClipboard("12");
	wall->SetAllFromClipboard();
	EXPECT_EQ(wall->data.atlasName, "Atlas12");
	EXPECT_EQ(grill->data.atlasName, "");
	EXPECT_EQ(grill->data.spineBundleName, "Atlas12");
	grill->data.SetInfo(grill->node);
	EXPECT_EQ(grill->data.uniqueItemName, "Grill");

	auto* names = scene->Add<ReplaceResource>();
	names->atlasNameFrom = "Atlas12";
	names->atlasNameReplace = "Diner";
	names->Replace();
	EXPECT_EQ(wall->data.atlasName, "Atlas12");
	names->upgradeNameFrom = "Diner";
	names->upgradeNameReplace = "DinerUpgrades";
	names->Replace();
	EXPECT_EQ(wall->data.atlasName, "DinerUpgrades");
	EXPECT_EQ(grill->data.spineBundleName, "Diner");
}

TEST_F(Authoring, TakesOrdersFromASpreadsheet) {
	auto* from = Node::Create("from")->Add<GameplayConfigPacker>();
	auto orders = [](const GameplayConfigPacker* packer) { return ToJson(packer->gameplayConfig.menuDataStructure.idsList); };
	Device::SetClipboard("");
	from->AutoFillIDlist();
	EXPECT_EQ(orders(from), "[]");
	Device::SetClipboard("a \t b\r\nc");
	from->AutoFillIDlist();
	EXPECT_EQ(orders(from), R"([{"items":["a","b"]},{"items":["c"]}])");

	auto* menu = Node::Create("menu")->Add<GetMenuOrder>();
	menu->gpConfigBase = Node::Create("base")->Add<GameplayConfigPacker>();
	EXPECT_TRUE(menu->gpConfigCopy);
	menu->gpConfigCopy = from;
	EXPECT_THROW(menu->CopyMenuOrder(), Error);
	menu->gpConfigBase->gameplayConfig.menuDataStructure.idsList.resize(3);
	menu->CopyMenuOrder();
	EXPECT_EQ(orders(menu->gpConfigBase), R"([{"items":["a","b"]},{"items":["c"]},{"items":[]}])");
}

TEST_F(Authoring, BringsOldRulesAndLabelsUpToDate) {
	auto* rules = Node::Create("item")->Add<InteractToChangeState>();
	rules->data.interactions.resize(2);
	rules->data.interactions[0].thisItemState.name = "lv2_active";
	rules->data.interactions[0].ownerPlayAnimationAfter.name = "lv3_idle";
	rules->data.interactions[1].thisItemState.name = "lv4_active";
	rules->data.interactions[1].ownerPlayAnimationAfter.name = "lv1_active";
	rules->node->Add<TMPInteractSupport>()->RemoveFood1();
	EXPECT_EQ(rules->data.interactions[0].thisItemState.name, "lv2_action");
	EXPECT_EQ(rules->data.interactions[0].ownerPlayAnimationAfter.name, "lv3_empty");
	EXPECT_EQ(rules->data.interactions[1].thisItemState.name, "lv4_active");
	EXPECT_EQ(rules->data.interactions[1].ownerPlayAnimationAfter.name, "lv1_active");

	Node* title = Node::Create("title");
	title->Add<Text>();
	title->Add<TextTitleStyleEditor>()->TextHeader();
	EXPECT_EQ(title->GetAll<Shadow>().size(), 2u);
	EXPECT_EQ(title->GetAll<Shadow>()[1]->GetEffectDistance(), Vector2(1, -1.5f));

	auto* settings = Node::Create("settings")->Add<Gameplay::ConfigsPacker>();
	settings->configs._OverrideOrderFoodPanelOffset_X_OLD = {{"nobody", 1}};
	settings->ExportJson();
	EXPECT_TRUE(settings->configs._OverrideOrderFoodPanelOffset_X_OLD.empty() || settings->configs._OverrideOrderFoodPanelOffset_X_OLD[0].s != "nobody");
}
