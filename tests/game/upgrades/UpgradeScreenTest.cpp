#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/AssetBundleGamePlay.h"
#include "game/data/DataDecorate.h"
#include "game/data/DataUpgrade.h"
#include "game/data/TableUpgrade.h"
#include "game/foundation/MonoManager.h"
#include "game/spare/DecorateConvertController.h"
#include "game/spare/UpgradeRecommendBubble.h"
#include "game/tutorials/TutorialActions.h"
#include "game/tutorials/TutorialMapManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/ways/UpgradeArgs.h"
#include "game/upgrades/screens/UpgradeController.h"
#include "game/upgrades/screens/UpgradeDeliverController.h"
#include "game/upgrades/screens/UpgradeDetailController.h"
#include "game/upgrades/screens/UpgradeItemController.h"
#include "game/upgrades/screens/UpgradeTabController.h"
#include "tests/game/quests/QuestDays.h"
#include "tests/support/TestPopups.h"

#include <algorithm>

// The diner's own kitchen and prices, for a player who has passed three levels and has 400 coins and 10 gems.
class UpgradeScreen : public QuestDays {
protected:
	static constexpr int BUNS = 1, PLATE = 5, GRILL = 6, SECOND_GRILL = 7, FRYER = 8, COFFEE = 9;

	void SetUp() override {
		QuestDays::SetUp();
		for (const char* path : {UIConstants::UIUpgrade, UIConstants::UIUpgradeDeliver, UIConstants::UIUpgradeConvert}) {
			popups.Use(path);
		}
		GetRest()->SetLevels(3);
		SetWallet(400, 10);
		DataManager::GetDataModel()->tutorial->SetInt("delivery1", 1);
	}

	void Run(double seconds) {
		for (int frame = 0; frame < seconds * 60; frame++) {
			Clock::Advance(1 / 60.0);
			popups.Step();
		}
	}
	UpgradeController* Open(UpgradeTab tab = UpgradeTab::Invalid) {
		PopupManager::OpenPopupWindows(UIConstants::UIUpgrade, {.args = UpgradeArgs{.mapId = 1, .upgradeCfg = TableUpgrade::GetUpgradeCfg(1), .tab = tab}});
		Run(0.1);
		return UpgradeController::Instance;
	}
	void Close() {
		UpgradeController::Instance->OnClickBtnClose();
		Run(0.1);
	}
	std::string Read(const char* name) {
		Node* label = popups.Find(name);
		return label ? label->Get<Text>()->GetText() : "nothing";
	}

	std::shared_ptr<DataRestaurant> GetRest() { return manager->GetDataRes(1); }
	void SetWallet(int coins, int gems) {
		GetRest()->SetCoins(coins);
		DataManager::GetDataCurrency()->SetGem(gems);
	}
	std::string GetWallet() { return std::to_string(GetCoins()) + " coins, " + std::to_string(GetGems()) + " gems"; }
	ModelUpgradeData GetRecord(int item) { return GetRest()->dataUpgrade->GetUpgradeData(item); }
	void SetLevel(int item, int level) { GetRest()->dataUpgrade->SetData({item, level, 1}); }

	TestPopups popups;
};

TEST_F(UpgradeScreen, SellsWhatItRecommendsWhileTheBoxesStillOpen) {
	UpgradeController* screen = Open();
	EXPECT_TRUE(screen->upgradeIngredientTab->node->IsActive());
	EXPECT_EQ(screen->selectedItem->node->name, "Plate");
	EXPECT_EQ(Read("txtCurrent") + " to " + Read("txtUpgrade"), "2 to 3") << "places";
	ASSERT_TRUE(popups.Find("animationUnlock"));
	popups.Tap("btnUpgrade");
	popups.Tap("btnUpgrade"); // the same finger
	EXPECT_EQ(GetWallet(), "250 coins, 10 gems");
	Run(2);
	EXPECT_FALSE(popups.Find("animationUnlock"));
	EXPECT_EQ(GetRecord(PLATE).lvl, 2) << "the box must not bring the old level back";
	EXPECT_EQ(GetRecord(PLATE).eff, 1);
	EXPECT_EQ(Read("txtProgressAmount"), "5%");
	Close();
	Open();
	EXPECT_EQ(Read("txtProgressAmount"), "5%");
	EXPECT_FALSE(popups.Find("animationUnlock")) << "once is enough";
	EXPECT_EQ(UpgradeController::Instance->selectedItem->node->name, "BunTray");
}

// The grill, for 250 coins and a gem, is the only machine that is left.
TEST_F(UpgradeScreen, FindsAMachineThatLacksOnlyItsGem) {
	SetLevel(FRYER, 3);
	const UpgradeTabController* machines = Open(UpgradeTab::Machine)->upgradeMachineTab;
	for (const auto& [coins, gems, isFound] : {std::tuple(250, 0, true), {100, 3, true}, {100, 2, false}}) {
		SetWallet(coins, gems);
		EXPECT_EQ(machines->IsUpgradeAvailable(), isFound) << coins << " coins, " << gems << " gems";
	}
}

// The texts don't know a restaurant that came without a new game.
TEST_F(UpgradeScreen, HasATitleInEachRestaurant) {
	PopupManager::OpenPopupWindows(UIConstants::UIUpgrade, {.args = UpgradeArgs{.mapId = 7, .upgradeCfg = TableUpgrade::GetUpgradeCfg(1)}});
	Run(0.1);
	EXPECT_EQ(Read("txtTitle"), "REST_NAME_7: upgrades");
}

TEST_F(UpgradeScreen, BringsAMachineInAParcel) {
	Open(UpgradeTab::Machine);
	popups.Tap("btnUpgrade");
	popups.Tap("btnSpeedUp"); // the same finger
	popups.Tap("btnSpeedUpAds");
	EXPECT_EQ(GetWallet(), "150 coins, 9 gems");
	EXPECT_EQ(UpgradeController::Instance->selectedItem->state, UPGRADE_STATE::COUNT_DOWN);
	Run(30);
	EXPECT_EQ(Read("txtDeliveryTimer"), "00:00:29");
	EXPECT_NEAR(popups.Find("deliveryProgressTimer")->Get<Image>()->GetFillAmount(), 0.5f, 0.02f);
	EXPECT_EQ(Read("txtProgressAmount"), "0%") << "not before it is here";
	Close();
	Run(20);
	Open();
	EXPECT_FALSE(popups.Find("btnOpen"));
	Run(11.5);
	ASSERT_TRUE(popups.Tap("btnOpen"));
	EXPECT_EQ(GetRecord(GRILL).claimdv, 1) << "whatever happens now";
	Run(1.2);
	ASSERT_TRUE(popups.Tap("btnOk"));
	Run(2);
	EXPECT_EQ(Read("txtProgressAmount"), "5%");
	EXPECT_EQ(GetRecord(SECOND_GRILL).lvl, 2) << "it rises with the first one";
	EXPECT_EQ(UpgradeController::Instance->selectedItem->state, UPGRADE_STATE::AVAILABLE);
	Run(3);
	EXPECT_FALSE(popups.Find("btnOpen")) << "it arrives once";
}

TEST_F(UpgradeScreen, ShowsAllThatArrivedOneAfterTheOther) {
	for (int item : {GRILL, COFFEE}) {
		ModelUpgradeData record(item, 2, 1);
		record.timedv = "2026/06/01 11:00:00";
		GetRest()->dataUpgrade->SetData(record);
	}
	EXPECT_TRUE(UpgradeDeliverController::Open(1, nullptr));
	EXPECT_TRUE(UpgradeDeliverController::isShowing);
	for (int left = 2; left > 0; left--) {
		Run(0.5);
		ASSERT_TRUE(popups.Tap("btnOpen")) << left;
		Run(1.2);
		ASSERT_TRUE(popups.Tap("btnOk")) << left;
	}
	Run(0.1);
	EXPECT_FALSE(PopupManager::IsActivePopup(UIConstants::UIUpgradeDeliver));
	EXPECT_FALSE(UpgradeDeliverController::Open(1, nullptr));
	EXPECT_FALSE(UpgradeDeliverController::isShowing) << "or no parcel would ever show again";
}

TEST_F(UpgradeScreen, TakesGemsOnceForSpeed) {
	Open()->AutoSelectItem(GRILL, false);
	popups.Tap("btnUpgrade");
	auto* panel = UpgradeController::Instance->upgradeDetailController.Get();
	panel->OnClickBtnSpeedUp();
	panel->OnClickBtnSpeedUp();
	EXPECT_EQ(GetWallet(), "150 coins, 8 gems");
	Run(1.1);
	EXPECT_TRUE(popups.Find("btnOpen"));

	const struct {
		const char* version; // with which the player began
		int seconds, gems;
	} cases[] = {{"", 60, 1}, {"", 61, 2}, {"", 300, 2}, {"", 900, 2}, {"", 901, 4}, {"", 1801, 6}, {"1.4.2", 30, 1}, {"1.4.2", 150, 2}, {"1.4.2", 210, 4}};
	for (const auto& one : cases) {
		DataManager::GetDataCurrency()->SetString("start_version", one.version);
		EXPECT_EQ(UpgradeDetailController::CalculateDeliveryCost(one.seconds), one.gems) << one.version << " " << one.seconds;
	}
}

TEST_F(UpgradeScreen, LetsGemsStandInForMissingCoins) {
	const struct {
		int coins, gems, earned; // the last while the question was open
		std::string asks, left;
	} cases[] = {{300, 9, 0, "5", "0 coins, 4 gems"}, {300, 9, 200, "5", "50 coins, 4 gems"}, {300, 4, 0, "5", "300 coins, 4 gems"},
		{300, 1, 0, "nothing", "300 coins, 1 gems"}, {440, 9, 0, "2", "0 coins, 7 gems"},
		{0, 50, 0, "11", "0 coins, 39 gems"}};
	for (const auto& one : cases) {
		SetLevel(BUNS, 2);
		SetWallet(one.coins, one.gems);
		Open()->AutoSelectItem(BUNS, false);
		popups.Tap("btnUpgrade");
		EXPECT_EQ(Read("txtGem"), one.asks);
		EXPECT_EQ(popups.Find("plus") != nullptr, one.coins > 0 && one.asks != "nothing") << "nobody pays 0 coins";
		GetRest()->AddCoin(one.earned);
		if (one.asks != "nothing") {
			popups.Tap("btnUpgrade");
		}
		EXPECT_EQ(GetWallet(), one.left) << one.coins << " coins, " << one.gems << " gems";
		PopupManager::ClearAllPopWindows();
		Run(0.1);
	}
}

TEST_F(UpgradeScreen, AHighPriceIsRedUntilTheMoneyIsThere) {
	auto isRed = [](const Node* below, const char* price) { return below->Find(price)->Get<Text>()->GetColor() != Color(); };
	SetWallet(130, 0);
	UpgradeController* screen = Open(UpgradeTab::Ingredient); // buns for 120, a plate for 150
	Run(2); // their boxes open
	const Node* panel = popups.Find("btnUpgrade");
	auto look = [&] {
		screen->AutoSelectItem(PLATE, false);
		return std::string(isRed(popups.Find("BunTray"), "imgCostBar/prices/coin/txt") ? "red " : "white ")
			+ (isRed(popups.Find("Plate"), "imgCostBar/prices/coin/txt") ? "red " : "white ") + (isRed(panel, "prices/coin/txt") ? "red" : "white");
	};
	EXPECT_EQ(look(), "white red red");
	GetRest()->AddCoin(30);
	EXPECT_EQ(look(), "white white white");
	popups.Tap("btnUpgrade");
	EXPECT_EQ(look(), "red red red") << "10 are left";
	screen->AutoSelectItem(GRILL, false);
	EXPECT_TRUE(isRed(panel, "prices/gem/txt"));
}

TEST_F(UpgradeScreen, KeepsLockedItemsInTheirBoxes) {
	Open()->AutoSelectItem(COFFEE, false);
	EXPECT_EQ(Read("txtUnlockAt"), "Opens at level 5");
	EXPECT_FALSE(popups.Find("btnUpgrade"));
	Close();
	GetRest()->SetLevels(4);
	Open(UpgradeTab::Machine);
	EXPECT_TRUE(popups.Find("CoffeeMachine")->FindBelow("animationUnlock")->IsActive());
	Run(2);
	EXPECT_EQ(GetRecord(COFFEE).eff, 1);
	Close();
	Open(UpgradeTab::Machine);
	EXPECT_FALSE(popups.Find("CoffeeMachine")->FindBelow("animationUnlock")->IsActive());
}

// From a newer version, whose table had more.
TEST_F(UpgradeScreen, TakesALevelThatItDoesNotKnowForTheHighest) {
	SetLevel(PLATE, 7);
	Open()->AutoSelectItem(PLATE, false);
	EXPECT_EQ(UpgradeController::Instance->selectedItem->state, UPGRADE_STATE::FULL);
	EXPECT_EQ(Read("txtState"), "Complete");
	EXPECT_EQ(GetRecord(PLATE).lvl, 7);

	ModelUpgradeData grill(GRILL, 5, 1);
	grill.timedv = "2026/06/01 11:00:00";
	GetRest()->dataUpgrade->SetData(grill);
	Close();
	Open()->AutoSelectItem(GRILL, false);
	EXPECT_EQ(UpgradeController::Instance->selectedItem->state, UPGRADE_STATE::FULL) << "its parcel will never come";
}

TEST_F(UpgradeScreen, ObeysLessons) {
	TutorialActions::Find(TutorialTap::FOCUS, "upgrade_plate")();
	EXPECT_EQ(GetCoins(), 400) << "no screen, no purchase";
	Open();
	TutorialActions::Find(TutorialTap::FOCUS, "upgrade_plate")();
	EXPECT_EQ(GetRecord(PLATE).lvl, 2);
}

// The lesson lets nothing be touched but the button.
TEST_F(UpgradeScreen, RecommendsBetterFoodOnceItCanBePaid) {
	Node::Create("MonoManager")->Add<QuillBarrow::MonoManager>();
	auto lesson = std::make_shared<TutorialModel>(TutorialModel{.key_tut = "upgr_reminder_infor", .list_step = {std::make_shared<StepTutorialModel>()}});
	TutorialMapManager::ListTutorial = {lesson};
	DataManager::GetDataModel()->tutorial->SetInt("upgr_reminder_lvlg", 1);
	SetWallet(119, 0);
	Open(UpgradeTab::Ingredient)->AutoSelectItem(BUNS, false);
	EXPECT_FALSE(TutorialMapManager::IsShowingTut(lesson->key_tut));
	SetWallet(120, 0);
	UpgradeController::Instance->AutoSelectItem(BUNS, false);
	EXPECT_TRUE(TutorialMapManager::IsShowingTut(lesson->key_tut));
	TutorialMapManager::HideTut();
}

TEST_F(UpgradeScreen, SellsOnlyWhatComesNext) {
	SetWallet(5000, 50);
	SetLevel(PLATE, 3);
	Open()->AutoSelectItem(PLATE, false);
	UpgradeController::Instance->UpgradeItemTutorial();
	EXPECT_EQ(GetWallet(), "5000 coins, 50 gems") << "it is complete";
	UpgradeController::Instance->AutoSelectItem(GRILL, false);
	UpgradeController::Instance->UpgradeItemTutorial();
	UpgradeController::Instance->UpgradeItemTutorial();
	EXPECT_EQ(GetWallet(), "4750 coins, 49 gems") << "it is on its way";
	UpgradeController::Instance->AutoSelectItem(BUNS, false);
	SetLevel(BUNS, 3); // a gift
	popups.Tap("btnUpgrade");
	EXPECT_EQ(GetWallet(), "4750 coins, 49 gems");
	EXPECT_EQ(GetRecord(BUNS).lvl, 3);
}

TEST_F(UpgradeScreen, AsksForGemsWhileAParcelComes) {
	SetLevel(BUNS, 2);
	SetWallet(650, 30);
	Open()->AutoSelectItem(GRILL, false);
	popups.Tap("btnUpgrade");
	Run(58.5);
	UpgradeController::Instance->AutoSelectItem(BUNS, false);
	popups.Tap("btnUpgrade");
	Run(4);
	EXPECT_FALSE(popups.Find("btnOpen")) << "it doesn't cover the question";
	popups.Tap("btnUpgrade");
	EXPECT_EQ(GetWallet(), "0 coins, 26 gems");
	EXPECT_EQ(GetRecord(BUNS).lvl, 3);
	EXPECT_EQ(UpgradeController::Instance->selectedItem->node->name, "BunTray") << "as the panel says";
	Run(1.1);
	EXPECT_TRUE(popups.Find("btnOpen"));
}

TEST_F(UpgradeScreen, HidesItsHintTwoSecondsAfterTheLastCall) {
	auto* bubble = popups.Make("bubble +UpgradeRecommendBubble\n\timgItem +Image\n\ttxtName +Text\n")->Get<UpgradeRecommendBubble>();
	bubble->Show({.id = PLATE}, nullptr, "");
	EXPECT_EQ(bubble->node->FindBelow("txtName")->Get<Text>()->GetText(), "Plates");
	bubble->AutoHide();
	Run(1.5);
	bubble->AutoHide();
	Run(1.5);
	EXPECT_TRUE(bubble->node->IsActive());
	Run(0.6);
	EXPECT_FALSE(bubble->node->IsActive());
}

TEST_F(UpgradeScreen, WritesItsTableAsItIsArranged) {
	UpgradeController* screen = Open(UpgradeTab::Machine);
	EXPECT_EQ(screen->FindMaxRow(), std::ranges::max(*TableUpgrade::GetUpgradeCfg(1)->datas, {}, &UpgradeData::row).row);
	auto cell = std::ranges::find_if(screen->listUpgradeItemCtrl, [](const auto& cell) { return cell->currentData->id == GRILL; });
	(*cell)->node->FindBelow("imgItem")->SetSize({90.5f, 61.5f});
	screen->ExportJson();
	auto table = Json::Read<UpgradeCfg>(Files::ReadText(Files::Data() + "/RuntimeData/Downloaded/Restaurant/Restaurant_1/upgrade_config.json"));
	EXPECT_EQ(table->datas->size(), TableUpgrade::GetUpgradeCfg(1)->datas->size());
	auto grill = std::ranges::find(*table->datas, GRILL, &UpgradeData::id);
	EXPECT_EQ(Vector2(grill->iconWidth, grill->iconHeight), Vector2(90, 62)) << "halves become even";
}

TEST_F(UpgradeScreen, SellsDecorationsForBothPrices) {
	AssetBundleGamePlay::ListBundleGamePlay["BundleRes1"].save_path = "Bundles";
	AssetBundleGamePlay::ListBundleGamePlay["BundleRes1"].name_file = "rest1.zip";
	std::string path = AssetBundleGamePlay::GetPathSaveRestaurant(1);
	Files::MakeFolder(path);
	Files::Write(path + "/decorate_config.json", R"([{"id":1,"name":"Lamp","level":1,"costCoin":100,"costGem":3,"row":0},{"id":2,"name":"Plant","level":1}])");
	popups.Add(R"(UIDecorate +Canvas +Raycaster +DecorateController decorateRow=@row
	root
	scrollRect +ScrollView
		content
	row active=false
	decorateItem active=false +Button +DecorateItemController
		imgItem +Image
		txtCost +Text
	decorateDetailCtrl +DecorateDetailController costCoin={costGo=@coin txtCost=@coin/txt imgIcon=@coin/icon} costGem={costGo=@gem txtCost=@gem/txt imgIcon=@gem/icon}
		imgItem +Image
		txtName +Text
		coin
			txt +Text
			icon +Image
		gem
			txt +Text
			icon +Image
		btnBuy +Image +Button
)");
	PopupManager::OpenPopupWindows(UIConstants::UIDecorate);
	Run(0.1);
	EXPECT_EQ(Read("txtName"), "Lamp");
	popups.Use("Prefabs/UI/Map/Upgrade/UIDecorateConvert");
	int asked = 0;
	PopupManager::OpenPopupWindows("Prefabs/UI/Map/Upgrade/UIDecorateConvert", {.onLoaded = [&asked](UIPopWindows* question) {
		static_cast<DecorateConvertController*>(question)->Init({.name = "Lamp", .costGem = 3, .costCoin = 100}, [&asked] { asked++; });
	}});
	Run(0.5);
	popups.Tap("btnOk");
	EXPECT_EQ(asked, 1);
	Run(0.5);
	auto isOwned = [&] { return GetRest()->dataDecorate->GetDecorateData(1).datas.size(); };
	SetWallet(100, 2);
	popups.Tap("btnBuy");
	EXPECT_EQ(isOwned(), 0u) << "one price alone isn't enough";
	SetWallet(150, 3);
	popups.Tap("btnBuy");
	EXPECT_EQ(GetWallet(), "50 coins, 0 gems");
	EXPECT_EQ(isOwned(), 1u);
	AssetBundleGamePlay::ListBundleGamePlay.clear();
}
