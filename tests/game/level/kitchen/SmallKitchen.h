/*
 * Sets up a playable restaurant for tests by writing the files the game would have downloaded and
 * then loading them with the game's own managers. SetUp points file access at the test's folder,
 * creates the scene and the managers, and marks the level as running. Build then turns short item
 * records into resource, item, gauge and upgrade files, loads them and keeps the resulting
 * controller in kitchen. The other helpers go through kitchen, so they need a Build first. Time
 * moves on when a test calls Run.
 */
#pragma once

#include "engine/core/Loop.h"
#include "engine/core/Time.h"
#include "engine/device/App.h"
#include "engine/drawing/Font.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Bundle.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/data/AssetBundleGamePlay.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DataUpgrade.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/data/TableUpgrade.h"
#include "game/foundation/LogMan.h"
#include "game/foundation/MonoManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/hud/UIManager.h"
#include "game/level/kitchen/GameplayHierachyManager.h"
#include "game/level/kitchen/GeneralResourcesManager.h"
#include "game/level/kitchen/RestaurantController.h"
#include "game/level/kitchen/RestaurantUpgradeManager.h"
#include "game/level/kitchen/TimerPackData.h"
#include "game/tutorials/TutorialManager.h"
#include "tests/game/data/DataStores.h"

#include <filesystem>

// A restaurant of a few items, loaded from files as the game does it, in a level that is running.
//
//	Build(R"({"Grill":{"parts":2,"StateFlow":{"flows":[{"fromAnimation":"cook","toAnimation":"ready"}]}}})",
//		R"([{"configName":"Grill","level":1,"cookTime":4,"burnTime":8}])");
//	Get("Grill", 1)->SetActive(true, true);
//	Run(4);
//
// The items are those of a restaurant's readable files, with the number of their parts, which stand 100 units apart and are
// hidden at first, unless their "RestaurantItem" says otherwise. The skeleton below draws them, or pictures if they have
// pieces or "looks", the number of their pictures. Gauges hang 50 units above their parts.
class SmallKitchen : public DataStores {
protected:
	using GameplayManager = Gameplay::GameplayManager;

	// The number is also written out in the names BundleRes5, Restaurant_5 and atlas5 below, so it
	// can't be changed here alone.
	static constexpr int REST = 5;
	// Lengths in seconds: cook 2, ready 1, burnt 1, idle 1.
	static constexpr const char* SKELETON = "bone pan\nanimation cook 2\n\tpan move 0: 0 0 linear, 2: 200 0\n"
		"animation ready 1 loop\n\tpan turn 0: 0, 1: 9\nanimation burnt 1\n\tpan turn 0: 0, 1: 9\nanimation idle 1 loop\n\tpan turn 0: 0, 1: 9\n";

	void SetUp() override {
		DataStores::SetUp();
		Files::SetData(folder / "data");
		// Has to come before ConnectAssets, so that the assets are connected to the content folder
		// that holds the test skeleton.
		LinkContent();
		App::ConnectAssets();
		// Together with the file name this must lead to the folder that Write fills, or the loader
		// would look elsewhere.
		AssetBundleGamePlay::ListBundleGamePlay["BundleRes5"].save_path = "RuntimeData/Downloaded/Restaurant";
		AssetBundleGamePlay::ListBundleGamePlay["BundleRes5"].name_file = "Restaurant_5.zip";
		model->downloadKey->SetInt("BundleRes5", 5);
		// The table's data is shared by the whole program, so rows from an earlier test could
		// still be there.
		TableUpgrade::ClearAllDictData();

		Node* scene = Template::Read("Level +Canvas +GameplayHierachyManager\n\tscreenScalerRectTransform\n\trestGo\n", "test");
		scene->Clone();
		// The template has served once it is cloned; the clone is what stays in the scene.
		Template::Discard(scene);
		Canvas::FitAll();
		Node* managers = Node::Create("Managers");
		for (const ComponentType* type : {&QuillBarrow::LogMan::type, &QuillBarrow::MonoManager::type, &GameplayManager::type, &GeneralResourcesManager::type, &Gameplay::RestaurantUpgradeManager::type,
				 &LoadRestaurantManager::type, &Gameplay::UIManager::type}) {
			managers->Add(*type);
		}
		managers->Add<GameConfigManager>()->tableGlobal = std::make_shared<TableGlobal>();

		GameplayManager::CurrentRestaurant = REST;
		GameplayManager::CurrentLevel = 1;
		GameplayManager::CurrentClass = 1;
		Configs configs;
		configs._FoodTimerType.assign(6, {{"#000000"}, {"#FFFFFF"}});
		configs._FlashFryCookingMultiValue = 2;
		configs.foodBurntDelay = 0;
		Gameplay::ConfigsManager::Instance()->SetMain(configs);
		Gameplay::ConfigsManager::Instance()->SetRestConfig(REST, {});

		Gameplay::GameplayDataManager::Instance()->SetCurrentRows(Gameplay::GameplayDataRow(), {});
		GameplayManager::Instance()->ResetStatusVariables(true);
		// Set after the reset, so that the reset can't undo it.
		GameplayManager::LevelStarted = true;
		GameplayManager::IsPausedOrStoppedAllMotions = QuillBarrow::BOOL_EXTRA::FALSE;
	}

	void Build(const std::string& items, const std::string& upgrades, const std::vector<std::string>& pictures = {"plate"}) {
		// A failed ASSERT leaves Build but not the test that called it, so the lines after Build
		// still run.
		ASSERT_TRUE(TryBuild(items, upgrades, pictures)) << log.Text();
	}
	// False when an item couldn't be built. Takes the place of what was built before.
	bool TryBuild(const std::string& items, const std::string& upgrades, const std::vector<std::string>& pictures = {"plate"}) {
		if (kitchen) {
			kitchen->node->Destroy();
			// Gives the old kitchen six frames to go before the new one is loaded.
			Run(0.1);
		}
		ResourceFilesDataList resources;
		ItemsFile records;
		TimerPackDataList gauges;
		for (const auto& [name, item] : Json::Parse(items).Members()) {
			// An item drawn by pictures shares the bundle atlas5. Any other gets a bundle of its
			// own, with a node that shows the test skeleton.
			bool isDrawn = item.Has("Gameplay.CollectionItem") || item.Has("looks");
			resources.items.push_back({.uniqueItemName = name, .atlasName = isDrawn ? "atlas5" : "", .upgradesNumber = item["looks"].Int(1)});
			if (!isDrawn) {
				WriteBundle(name, name + ".txt", name + " +SkeletonView data=Test/pan\n");
			}
			RestaurantItemData place{.createdWhenLoadScene = false, .parentTransformName = "Items"};
			TimerPackData gauge{name, {}};
			for (int i = 0; i < item["parts"].Int(1); i++) {
				// Parts are 80 wide and 100 apart, so they don't overlap: part 0 reaches from -40
				// to 40, part 1 from 60 to 140.
				place.rectTransformDatas.push_back(At(100.f * i, 0));
				place.touchAreas.push_back(At(0, 0));
				gauge.rects.push_back(At(0, -50));
			}
			Json placeRecord = Json::Parse(ToJson(place));
			// The defaults go through JSON so that a test can replace single fields by name, such
			// as createdWhenLoadScene. Within this loop and the next, name is a field or component
			// and hides the item's name.
			for (const auto& [name, value] : item["RestaurantItem"].Members()) {
				placeRecord.Set(name, value);
			}
			// The two lists run in parallel: the type at an index belongs to the data at the same
			// index, so both must grow together.
			ComponentData data{{"RestaurantItem"}, {placeRecord.ToText()}};
			for (const auto& [tag, record] : item.Members()) {
				// "parts" and "looks" are this helper's own shorthand, and "RestaurantItem" is in
				// the list already. What is left is passed on as components.
				if (tag != "parts" && tag != "looks" && tag != "RestaurantItem") {
					data.types.push_back(tag);
					data.datas.push_back(record.ToText());
				}
			}
			records.items.push_back({name, ToJson(data)});
			if (item.Has("ShowFoodTimer")) {
				gauges.list.push_back(gauge);
			}
		}
		for (const std::string& picture : pictures) {
			Texture* texture = Texture::Make({2, 2, std::vector<Color32>(4)}, picture);
			WriteBundle("atlas5", "atlas5/" + picture + ".png", texture->EncodePng());
			delete texture;
		}
		Write("Restaurant.json", ToJson(resources));
		Write("Items.json", ToJson(records));
		Write("Timer.json", ToJson(gauges));
		Write("upgrade_config.json", R"({"datas":)" + upgrades + "}");
		Write("GameplayConfigs.json", "{}"); // without these the download would count as damaged
		Write("DataFile.json", "{}");
		Write("Customers.json", "{}");
		// The upgrade file has just been rewritten, and rows kept from the build before would hide
		// the new ones.
		TableUpgrade::ClearAllDictData();

		GeneralResourcesManager::Instance()->Load({});
		GeneralResourcesManager::Instance()->Reset();
		Gameplay::ItemContainers containers;
		Node* root = LoadRestaurantManager::Instance()->LoadParts(REST, false, containers);
		bool isWhole = false;
		// Stored before the check below, so that even a kitchen that failed is destroyed by the
		// next build.
		kitchen = root->Add<Gameplay::RestaurantController>();
		// The callback writes to a local variable that is read right after the call. It has to
		// come during SetData, or the build counts as failed.
		kitchen->SetData(REST, containers, [&](bool isBuilt) { isWhole = isBuilt; });
		if (!isWhole) {
			return false;
		}
		if (!gauges.list.empty()) {
			GeneralResourcesManager::Instance()->BuildTimers(root, false);
		}
		kitchen->OnSetupLevel(false);
		return true;
	}

	HierachyItem* Get(const std::string& item) { return kitchen->TryGetHierachyItem(item); }
	HierachyItemPart* Get(const std::string& item, int part) { return Get(item)->GetPart(part); }
	// "cook -": the states of all parts, in their order. Hidden ones are "-".
	std::string States(const std::string& item) {
		std::string text;
		for (const auto& part : Get(item)->GetParts()) {
			text += (text.empty() ? "" : " ") + (part->IsActive() ? part->GetAnimationName() : "-");
		}
		return text;
	}
	// The player has bought upgrades up to this level, counted from 1.
	void Upgrade(int id, int level) { manager->GetDataRes(REST)->dataUpgrade->SaveUpgradeData({id, level}); }
	// The gauge beside a part.
	Node* Gauge(const std::string& item, int part) { return kitchen->node->Find("Timers/" + item)->GetChild(part); }
	float GetFill(const std::string& item, int part) { return Gauge(item, part)->Find("Fill")->Get<Image>()->GetFillAmount(); }

	void Run(double seconds) {
		// Rounds to the nearest frame, so that a product just under a whole number doesn't lose
		// one: 0.35 s gives 21 frames.
		for (int frame = 0; frame < int(seconds * 60 + 0.5); frame++) {
			Loop::Step(1 / 60.0);
		}
	}

	// One of the restaurant's files.
	void Write(const std::string& name, const std::string& bytes) {
		std::string path = folder / ("data/RuntimeData/Downloaded/Restaurant/Restaurant_5/" + name);
		// Names may contain folders, as atlas5_files/atlas5/plate.png does, and these must exist
		// before the file is written.
		Files::MakeFolder(Files::Folder(path));
		Files::Write(path, bytes);
	}

	// Null until the first build. The object belongs to its node in the scene and goes with it.
	Gameplay::RestaurantController* kitchen = nullptr;

private:
	static QuillBarrow::RectTransformData At(float x, float y) {
		return {.localPosition = {x, y, 0}, .size = {80, 80}, .scale = {1, 1, 1}, .anchorMax = {0.5f, 0.5f}, .anchorMin = {0.5f, 0.5f}, .pivot = {0.5f, 0.5f}};
	}
	void WriteBundle(const std::string& name, const std::string& file, const std::string& bytes) {
		// A bundle is a small JSON file that names the folder with its contents: atlas5 points to
		// atlas5_files.
		Write(name, R"({"dir":")" + name + R"(_files"})");
		Write(name + "_files/" + file, bytes);
	}
	// The game's own content, and the skeleton.
	void LinkContent() {
		namespace fs = std::filesystem;
		fs::path linked = folder / "content";
		fs::create_directories(linked / "packed/Skeletons/Test");
		for (const auto& entry : fs::directory_iterator(Files::Content())) {
			// The folder packed is made anew instead of linked, since a file written through a
			// link would land in the game's own content.
			if (entry.path().filename() != "packed") {
				fs::create_symlink(entry.path(), linked / entry.path().filename());
			}
		}
		Files::Write(linked / "packed/Skeletons/Test/pan.txt", SKELETON);
		// Comes last, because the loop above still reads the old content folder.
		Files::SetContent(linked);
	}
};
