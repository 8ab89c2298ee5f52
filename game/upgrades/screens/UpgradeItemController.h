#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "game/upgrades/UPGRADE_STATE.h"
#include "game/upgrades/screens/CostItem.h"

class SkeletonView;
class UpgradeController;
class UpgradeEffectController;
struct UpgradeData;

// An item's cell on the upgrade screen: its picture, a star for each level, and what the next one costs.
class UpgradeItemController : public Component {
public:
	// Rows of the table that the screen keeps: the level before, the one bought, and the next one. Of an item at its first or last level,
	// two are the same.
	const UpgradeData* prevData = nullptr;
	const UpgradeData* currentData = nullptr;
	const UpgradeData* upgradeData = nullptr;
	UPGRADE_STATE state = UPGRADE_STATE::LOCK;
	int row = 0; // of its tab

	// levels: how many the item has. UpdateUI shows it.
	void Init(const UpgradeData* prev, const UpgradeData* current, const UpgradeData* next, int levels, UPGRADE_STATE newState, UpgradeController* screen);
	// With an animation a new item comes out of its box; the player's record then says that it was seen.
	void UpdateUI(bool playAnimation);
	// Marks it as what to buy next.
	void SetRecommend(bool active);
	bool IsRecommended() const { return recommendItem; }
	void OnSelectItem(bool playAnimation, bool playSound);
	// The player's coins or gems have changed.
	void UpdateWallet();
	// For a restaurant that was upgraded to the end all at once.
	void PlayFullAnim();

protected:
	void OnStart() override;

private:
	void OnClickBtnItem() { OnSelectItem(true, true); }
	void OnLockState();
	void OnAvailableState();
	void OnCountDownState();
	void OnFullState();
	void ShowItem(const UpgradeData& data, Sprite* bar);
	void ShowBar(Sprite* picture);
	void InitStars();
	void OnPlayStarAnim();
	void StopStarAnim();
	void OnPlaySelectAnimation();
	void OnPlayUnlockAnimation();
	void OnUnlocked();
	void HideFullAnim();

	int indexMaxUpgrade = 3;
	bool recommendItem = false;
	bool isUnlocking = false; // its box is opening
	Ref<UpgradeController> upgradeController;
	Tween press;
	Tween blink; // of the star that is on its way

	Ref<Button> btnUpgrade;
	Ref<Image> imgItem;
	Ref<Node> imgLock;
	Ref<Node> imgRecommend;
	Ref<Node> imgFull; // on the price bar of an item at its last level
	Ref<Image> imgCostBar;
	CostItem costCoin;
	CostItem costGem;
	Ref<Node> starRoot;
	std::vector<Ref<Image>> imgStars;
	Ref<SkeletonView> animationUnlock;
	Ref<UpgradeEffectController> upgradeFullAnim;
	Vector2 lockBoxRect = {-14, 20}; // where the closed box stands

	COMPONENT(UpgradeItemController, Component, btnUpgrade, imgItem, imgLock, imgRecommend, imgFull, imgCostBar, costCoin, costGem, starRoot, imgStars,
		animationUnlock, upgradeFullAnim, lockBoxRect)

	// --- nothing calls these yet ---
public:
	// For whoever arranges the cells: SetNativeSize makes the item as large as its picture, ReadLayout notes in a row of the table how the
	// cell looks.
	void SetNativeSize();
	void ReadLayout(UpgradeData& data) const;
};
