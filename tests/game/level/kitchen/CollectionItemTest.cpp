#include "game/level/hud/CachingFoodOrder.h"
#include "game/level/kitchen/ImageCollection.h"
#include "tests/game/level/kitchen/SmallKitchen.h"

#include <set>

namespace {
	// A burger on its plate. The cheese has a better look once it was upgraded.
	const char* PLATE = R"({"Plate":{"parts":2,"Gameplay.CollectionItem":{
		"pieces":[{"pieceName":"dish","atlasName":"plate"},{"pieceName":"meat","atlasName":"meat"},{"pieceName":"cheese","atlasName":"cheese","upgradeIndexFromItem":"Cheese"}],
		"definitions":[{"stateName":"empty"},{"stateName":"plate","pieaceNames":["dish"]},{"stateName":"burger","pieaceNames":["dish","meat"]},
			{"stateName":"cheeseburger","pieaceNames":["dish","meat","cheese"]}],
		"transforms":[[R,R,R],[R,R,R]]}}})";

	class CollectionItems : public SmallKitchen {
	protected:
		void SetUp() override {
			SmallKitchen::SetUp();
			std::string items = PLATE;
			std::string rect = R"({"size":{"x":20,"y":10},"scale":{"x":1,"y":1,"z":1},"localPosition":{"x":0,"y":7}})";
			for (size_t at; (at = items.find("R,")) != std::string::npos || (at = items.find("R]")) != std::string::npos;) {
				items.replace(at, 1, rect);
			}
			Build(items, R"([{"id":3,"configName":"Cheese","level":1},{"id":3,"configName":"Cheese","level":2}])", {"plate", "meat", "cheese#1", "cheese#2"});
			Get("Plate")->SetActiveAll(true, true);
		}
		// The pictures that are seen, from the lowest one on.
		std::string Seen(int part) {
			std::string text;
			for (Node* piece : Get("Plate", part)->go_s->GetChildren()) {
				Sprite* sprite = piece->Get<Image>()->GetSprite();
				if (piece->IsActive() && sprite) {
					text += sprite->name + " ";
				}
			}
			return text;
		}
	};
}

TEST_F(CollectionItems, FillUpWithToppings) {
	for (int part : {0, 1}) {
		EXPECT_EQ(Seen(part), "plate meat cheese#1 ");
		Get("Plate", part)->SetState("plate", false, false);
	}
	int changes = 0;
	Get("Plate")->onAnimationState_Complete.Add([&](HierachyItemPart*, TrackEntry*) { changes++; });
	EXPECT_TRUE(kitchen->SetState("Plate", "plate", "burger", false, false));
	EXPECT_EQ(Seen(0) + "| " + Seen(1), "plate meat | plate ");
	EXPECT_TRUE(kitchen->SetState("Plate", "plate", "burger", false, false));
	EXPECT_FALSE(kitchen->SetState("Plate", "plate", "burger", false, false)) << "both are taken";
	EXPECT_TRUE(kitchen->SetState("Plate", "burger", "cheeseburger", false, false));
	EXPECT_EQ(Seen(0) + "| " + Seen(1), "plate meat cheese#1 | plate meat ");
	EXPECT_EQ(changes, 3);

	EXPECT_FALSE(Get("Plate", 0)->SetState("cheeseburger", false, false));
	EXPECT_EQ(changes, 3) << "nothing was new";
	Get("Plate", 0)->SetState("empty", false, false);
	EXPECT_EQ(Seen(0), "");
	EXPECT_THROW(Get("Plate", 0)->SetState("pizza", false, false), Error);
}

TEST_F(CollectionItems, ShowUpgradedPieces) {
	Upgrade(3, 2);
	Get("Plate")->UpdateSpritesForCollection();
	EXPECT_EQ(Seen(1), "plate meat cheese#2 ");
	Node* cheese = Get("Plate", 1)->go_s->Find("cheese");
	EXPECT_EQ(cheese->GetLocalPosition().y, 7);
	EXPECT_EQ(cheese->GetSize(), Vector2(20, 10));
}

TEST_F(CollectionItems, UpgradedPiecesMoveWithoutLoadingTheRestaurantAnew) {
	Node::Create("CachingFoodOrder")->Add<CachingFoodOrder>();
	QuillBarrow::RectTransformData higher{.localPosition = {0, 30, 0}, .size = {20, 10}, .scale = {1, 1, 1}};
	Get("Plate")->container_s->upgradePositions = {.datas = {{{higher, higher, higher}, {higher, higher, higher}}}};
	Upgrade(3, 2);
	kitchen->OnAfterUpgradeAll();
	EXPECT_EQ(Get("Plate", 1)->go_s->Find("cheese")->GetLocalPosition().y, 30);
	EXPECT_EQ(Get("Plate", 1)->go_s->Find("meat")->GetLocalPosition().y, 7) << "it wasn't upgraded";
}

TEST(CollectionItemData, ListsAllPilesOfBasesAndToppings) {
	Gameplay::CollectionItemData data;
	data.LoadData();
	data.LoadData(); // nothing comes twice
	EXPECT_EQ(data.lstBaseBottom.size(), 3u);
	EXPECT_EQ(data.lstStep1.size(), 15u);
	EXPECT_EQ(data.lstStep2.size(), 42u);
	EXPECT_EQ(data.lstStep3.size(), 72u);
	EXPECT_EQ(data.lstStep4.size(), 72u);
	EXPECT_EQ(data.lstStep5.size(), 36u);
	std::set<std::string> names;
	for (const CollectionStateDefinition& definition : data.definitions) {
		names.insert(definition.stateName);
	}
	EXPECT_EQ(names.size(), 241u);
	for (std::string name : {"b2bot", "b1bot-t3", "b1bot-b2mid-t1mid", "b1bot-b2mid-b3top-t1top-t2top-t3", "empty"}) {
		EXPECT_TRUE(names.contains(name)) << name;
	}
	EXPECT_EQ(data.definitions[3].pieaceNames, (std::vector<std::string>{"b1bot", "b2mid"}));
}

TEST(ImageByLevel, ChoosesByTheLevelBeingPlayed) {
	Gameplay::ImageByLevelData data{{{1, 5, "A"}, {6, 10, ""}, {11, 12, "C"}}};
	for (auto [level, image] : std::map<int, std::string>{{1, "A"}, {5, "A"}, {8, "A"}, {11, "C"}, {12, "C"}, {13, "A"}}) {
		Gameplay::GameplayManager::CurrentLevel = level;
		EXPECT_EQ(data.GetImageName(), image) << level;
	}
	Gameplay::GameplayManager::CurrentLevel = 1;
}
