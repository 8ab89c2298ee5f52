#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "game/ui/input/DoubleTap.h"
#include "game/upgrades/screens/CostItem.h"

class UpgradeController;
class UpgradeEffectController;
class UpgradeItemController;
class UpgradeProgressController;
struct UpgradeData;

// The panel of the upgrade screen that tells what the next level of the selected item brings, sells it, and shows how far
// it is on its way.
class UpgradeDetailController : public Component {
public:
	Ref<UpgradeItemController> upgradeItemCtrl; // the selected cell

	void Init(const UpgradeData* prevData, const UpgradeData* currentData, const UpgradeData* upgradeData, UpgradeItemController* upgradeItem,
		UpgradeController* upgradeController);
	void OnClickBtnUpgrade();
	// The player's coins or gems have changed.
	void UpdateWallet();
	void OnClickBtnSpeedUp();
	// The gems that bring a delivery at once.
	static int CalculateDeliveryCost(int totalSecs);

	// --- for the parcel ---
	void StopCountDownCoroutine();
	void OnNotClaimState();
	void OnPlayUpgradeEffect();
	void HideTut();

protected:
	void OnStart() override;

private:
	using Rows = std::vector<Ref<UpgradeProgressController>>;

	// --- looks (UpgradeDetailController.cpp) ---
	void OnLockState();
	void OnAvailableState();
	void OnCountDownState();
	void OnFullState();
	void ShowView(Node* view, const UpgradeData& picture);
	void UpdateProgress(const UpgradeData& from, const UpgradeData& to, bool isFull);
	void CheckShowReminder();

	// --- buying (UpgradeDetailController.Purchase.cpp) ---
	void AskForGems(const UpgradeData& row);
	void BuyWithGems(const UpgradeData& row, int price);
	void SaveUpgradeData(const UpgradeData& row);
	void TrackUpgradeMade(const UpgradeData& row) const;

	// --- deliveries (UpgradeDetailController.Delivery.cpp) ---
	void UpdateDeliveryTimer();
	void ShowOnTheWay(int secondsLeft, int gems);
	void CheckShowTutDelivery();
	void OnClickBtnSpeedUpAds();
	void OnVideoWatched(const UpgradeData& row);
	void SpeedUpByVideo(int itemId);
	void CheckAdsDay();
	void UpdateBtnSpeedUpAds(bool watchedCount);
	void OnAdsLoad() { UpdateBtnSpeedUpAds(false); }

	const UpgradeData* prevData = nullptr;
	const UpgradeData* currentData = nullptr;
	const UpgradeData* upgradeData = nullptr;
	Ref<UpgradeController> upgradeController;
	RoutineHandle updateTimerCoroutine;
	int currentGemDelivery = 100;
	Tween jump; // of the picture
	DoubleTap purchase;

	Ref<Node> lockRoot; // one of these five is shown
	Ref<Node> availableRoot;
	Ref<Node> deliverRoot;
	Ref<Node> notClaimRoot;
	Ref<Node> fullRoot;

	Ref<Text> txtName;
	Ref<Image> imgItem;
	Ref<Node> starRoot;
	std::vector<Ref<Image>> imgStar;
	Ref<Text> txtUnlockAt;
	Ref<Node> layoutProgress; // what changes
	Rows upgradeProgress;
	Rows upgradeProgressFull; // at the last level

	Ref<Button> btnUpgrade;
	CostItem upgradeCoin;
	CostItem upgradeGem;
	Ref<Node> deliverTimeAvailable;
	Ref<Text> txtDeliverAvailable;

	Ref<Text> txtDeliveryTimer;
	Ref<Image> deliveryProgressTimer;
	Ref<Node> imgCar;
	Ref<Node> rectLeftProgress; // the ends of the car's way
	Ref<Node> rectRightProgress;
	Ref<Button> btnSpeedUp;
	Ref<Text> txtSpeedUp;
	Ref<Text> txtSpeedUpGem;
	Ref<Node> imgSpeedUpGem;
	Ref<Button> btnSpeedUpAds;
	Ref<Text> txtSpeedUpAds;
	Ref<UpgradeEffectController> upgradeEffect;

	COMPONENT(UpgradeDetailController, Component, lockRoot, availableRoot, deliverRoot, notClaimRoot, fullRoot, txtName, imgItem, starRoot, imgStar, txtUnlockAt,
		layoutProgress, upgradeProgress, upgradeProgressFull, btnUpgrade, upgradeCoin, upgradeGem, deliverTimeAvailable, txtDeliverAvailable,
		txtDeliveryTimer, deliveryProgressTimer, imgCar, rectLeftProgress, rectRightProgress, btnSpeedUp, txtSpeedUp, txtSpeedUpGem, imgSpeedUpGem,
		btnSpeedUpAds, txtSpeedUpAds, upgradeEffect)

	// --- nothing calls these yet ---
public:
	// Two seconds later the player can change tabs again, from which UpgradeController::ShowLockImg has kept him.
	Routine IEUnlockTabs();
};
