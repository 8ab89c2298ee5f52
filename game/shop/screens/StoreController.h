#pragma once

#include "game/data/AnalyticDatas.h"
#include "game/ui/popups/UIPopWindows.h"
#include "game/ui/ways/StoreArgs.h"

class BoosterController;
class BundleController;
class IAPController;
class Sprite;
class StoreBtn;
class StoreGiftController;
class UIHelper;
class TableStore;
struct GameRewards;
enum class BOOST_TYPE : int;

// The shop: gem packs, bundles and boosters on three tabs. UIUtils::OpenStoreTab opens it with StoreArgs. Its tabs are
// IAPController, BundleController and BoosterController.
class StoreController : public UIPopWindows {
public:
	// The open shop. Null when there is none, also while the last one is closing.
	static StoreController* Instance();
	// A shop that is just closing is gone at once, so that a new one can open.
	static void FinishClosing();
	// One of the server's popups led here: the map's chain of popups begins again when the shop closes. Set it after OpenStoreTab, where a
	// shop that is just closing may still end.
	static inline OfRun<bool> openFromEventPopup;

	void OnShow() override;
	// The goods leave the shelves first.
	void OnClickBtnClose() override;

	void OpenStoreTab(STORE_TYPE type, bool showAll);
	void MoveToNextPage();
	void MoveToPreviousPage();
	void ShowAllBundles();
	// What a row's buy button does: gives the pack, whose rewards come out of the button.
	void BuyProduct(Node* button, const GameRewards& rewards, const AnalyticDatas& analyticDatas);
	// A lesson of the map gives this booster away.
	void BuyBoostTutorial(BOOST_TYPE type);
	// The map's chain of popups goes on when the shop closes.
	void SetNeedCallAutoPopup() { needCallAutoPopup = true; }
	void ShowOfferWallInfor();

	// From the common atlas and the shop's own; null when there is none.
	static Sprite* GetSprite(const std::string& name);
	static Sprite* GetStoreSprite(const std::string& name);

	// What the tabs copy for each row.
	Ref<Node> iapItem;
	Ref<Node> boosterItem;
	Ref<Node> boosterItemCommingSoon;

protected:
	void OnCreate() override;
	void OnStart() override;
	void OnDisable() override;
	void HideAnimationSound() override {} // OnClickBtnClose has played it

private:
	void MoveToPage(int page);
	void ShowGift();
	void ShowRedPoint();
	float GetSecondsToLeave() const;
	void Finish();

	std::vector<Ref<StoreBtn>> storeBtn;
	Ref<Node> redPointBoost;
	Ref<IAPController> iapController;
	Ref<BundleController> bundleController;
	Ref<BoosterController> boosterController;
	Ref<StoreGiftController> storeGift;
	Ref<UIHelper> uiOfferWallInfor;
	Ref<Node> makePurchaseDisableInter; // why the goods cost nothing, for those who see advertisements
	Ref<Node> headerButton;
	Ref<Button> btnHelp;
	STORE_TYPE currentTab = STORE_TYPE::BUNDLE;
	bool needCallAutoPopup = false;
	bool justBuyInApp = false;
	Tween closing;

	COMPONENT(StoreController, UIPopWindows, iapItem, boosterItem, boosterItemCommingSoon, storeBtn, redPointBoost, iapController, bundleController,
		boosterController, storeGift, uiOfferWallInfor, makePurchaseDisableInter, headerButton, btnHelp)

	// --- nothing calls these yet ---
public:
	// For a change of players. Nothing recommends a tab yet, so there is none to forget.
	static void ResetRecommendTab() {}
	// For whoever arranges the shop: ExportJson writes the places of the gem packs to the log, LoadJsonCfg reads the file that keeps them.
	void ExportJson() const;
	void LoadJsonCfg();
	std::shared_ptr<TableStore> tableStore; // from that file; null before
};
