#pragma once

#include "engine/ui/Image.h"
#include "game/data/DataManagerEvent.h"
#include "game/ui/popups/UIPopWindows.h"
#include "game/ui/ways/UpgradeArgs.h"

class DataRestaurant;
class SkeletonView;
class UpgradeBtnController;
class UpgradeDetailController;
class UpgradeItemController;
class UpgradeRow;
class UpgradeTabController;

// The upgrade screen of one restaurant: two tabs of items, what is known of the selected one, and how far the kitchen has
// come. UIUtils::OpenUpgrade opens it.
class UpgradeController : public UIPopWindows {
public:
	static inline Ref<UpgradeController> Instance; // the one that is open

	// The same as UpgradeUtils::IsUnlockUpgrade.
	static bool IsUnlockUpgrade();

	// --- what its parts read ---
	UpgradeArgs upgradeArgs;
	std::shared_ptr<DataRestaurant> dataRestaurant;
	int levelCanPlayInRes = 1;               // the highest level that the player may play
	const UpgradeData* dataRecomend = nullptr; // what to buy next; a row of the table that upgradeArgs keeps
	std::vector<Ref<UpgradeItemController>> listUpgradeItemCtrl; // the cells of both tabs
	Ref<UpgradeItemController> selectedItem;
	Action<> closeCallBack;
	Sprite* GetSprite(const std::string& name) const; // of the restaurant's items
	bool LacksCoins(const UpgradeData& row) const;
	bool LacksGems(const UpgradeData& row) const;

	Ref<UpgradeTabController> upgradeIngredientTab;
	Ref<UpgradeTabController> upgradeMachineTab;
	Ref<UpgradeDetailController> upgradeDetailController;
	Ref<Sprite> spriteBoxLock;
	Ref<Sprite> spriteStarFull;
	Ref<Sprite> spriteStarEmpty;
	Ref<Sprite> spriteBtnGreen; // behind prices
	Ref<Sprite> spriteBtnGreyout;
	Ref<Sprite> spriteBtnFull;

	UpgradeRow* CreateUpgradeRow();
	UpgradeItemController* CreateUpgradeItem();

	void OnShow() override;
	void OnClickBtnClose() override;
	int OrderInLayer() const override { return 5; }
	void SetActionOnClose(Action<> action) { closeCallBack = std::move(action); }

	// --- tabs ---
	// With needOpenAvailableTab, the other one opens instead where only that has something to buy, or the recommended item.
	void OpenUpgradeTab(UpgradeTab tab, bool needOpenAvailableTab = false);
	void OpenAvailableTab();
	void UpdateIngredientRedPoint();
	void UpdateMachineRedPoint();
	// What to buy next, on all tabs or on one; null: nothing. FindRecommenMax may also find what was bought.
	const UpgradeData* FindRecommendData() const;
	const UpgradeData* FindRecommendData(int type) const;
	const UpgradeData* FindRecommenMax(int type) const;
	// The cell to select when the tab is shown. Null without cells.
	UpgradeItemController* FindItemHightLight(int type) const;

	// --- items ---
	void OnSelectItem(const UpgradeData* prevData, const UpgradeData* currentData, const UpgradeData* upgradeData, UpgradeItemController* upgradeItem);
	// Shows anew what is known of the selected item.
	void UpdateDetailsController(const UpgradeData* prevData, const UpgradeData* currentData, const UpgradeData* upgradeData, UpgradeItemController* upgradeItem);
	// Opens the item's tab and selects the item.
	void AutoSelectItem(int itemId, bool playSound);
	// An upgrade was paid and saved.
	void OnUpgradeSuccess(const UpgradeData& upgradeDataItem);
	void OnUpdateUpgradeProgress(bool hasAnim);
	// For lessons: selects a machine, and presses the button that buys.
	void OnSelectItemTutorial(int itemId);
	void UpgradeItemTutorial();

	void PlayBGSound();
	void StopBGSound();

protected:
	void OnCreate() override;
	void OnStart() override;
	void OnResize() override;

private:
	const std::vector<UpgradeData>& GetRows() const { return *upgradeArgs.upgradeCfg->datas; }
	UpgradeTabController* GetTab(UpgradeTab tab) const;
	const UpgradeData* FindNext(int type, bool withBought) const;
	// What to buy next is on this tab.
	bool IsNextOn(UpgradeTab tab) const;
	// Chooses what to buy next, and marks it on the tabs and their buttons.
	void RecommendNext();
	void ForgetCells();
	void ShowProgress(float progress);
	void ShowChararter(bool active);
	void OnCurrencyChange(DATA_CURRENCY type, int delta);
	void DoCheckDeliveredItemLoop();
	void CheckDeliveredItem();
	void OnDeliveryClaimEvent(const UpgradeData& data);

	Ref<UpgradeBtnController> btnIngredient;
	Ref<UpgradeBtnController> btnMachine;
	Ref<Node> selectAnimation; // the frame around the selected cell
	Ref<UpgradeRow> upgradeRow; // this and upgradeItem are copied for each row and cell
	Ref<UpgradeItemController> upgradeItem;
	Ref<Node> lockImg; // keeps the player from changing tabs
	Ref<Text> txtTitle;
	Ref<Text> txtProgressAmount;
	Ref<Image> imgUpgradeAmount;
	Ref<SkeletonView> gameplayUpgradeChar; // who builds it all
	RoutineHandle deliveries;
	Tween progressBar;

	COMPONENT(UpgradeController, UIPopWindows, upgradeIngredientTab, upgradeMachineTab, upgradeDetailController, spriteBoxLock, spriteStarFull,
		spriteStarEmpty, spriteBtnGreen, spriteBtnGreyout, spriteBtnFull, btnIngredient, btnMachine, selectAnimation, upgradeRow, upgradeItem, lockImg,
		txtTitle, txtProgressAmount, imgUpgradeAmount, gameplayUpgradeChar)

	// --- nothing calls these yet ---
public:
	// Marks what to buy next on the cells of both tabs.
	void UpdateRecommend();
	// Between the two the player can't change tabs.
	void ShowLockImg();
	void HideLockImg();

	// --- for whoever arranges the items ---
	// The last row of its tabs; 2 without a table.
	int FindMaxRow() const;
	// All items as large as their pictures.
	void SetNativeSizeItem();
	// Writes the restaurant's table anew, with the cells as they lie on the screen, to where its downloads go.
	void ExportJson() const;
};
