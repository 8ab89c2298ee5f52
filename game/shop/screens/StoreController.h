#pragma once

#include "game/analytics/AnalyticDatas.h"
#include "game/economy/BOOST_TYPE.h"
#include "game/economy/GameRewards.h"
#include "game/shop/StoreArgs.h"
#include "game/ui/popups/UIPopWindows.h"

class BoosterController;
class BundleController;
class IAPController;
class Image;
class Sprite;
class StoreController;
class UIHelper;

// One of the shop's tab buttons.
class StoreBtn : public Component {
public:
	STORE_TYPE storeType = STORE_TYPE::IAP;
	Ref<Button> btnTab;

	void SetSelected(bool isSelected);

private:
	Ref<Text> txtTab;
	Ref<Image> imgLight;
	Ref<Sprite> spriteSelected;
	Ref<Sprite> spriteDeselect;

	COMPONENT(StoreBtn, Component, storeType, btnTab, txtTab, imgLight, spriteSelected, spriteDeselect)
};

// The shop: gem packs, bundles and boosters on three tabs. UIUtils::OpenStoreTab opens it with StoreArgs. Its tabs are
// IAPController, BundleController and BoosterController: each builds its rows from the templates that stand here.
class StoreController : public UIPopWindows {
public:
	// The open shop. Null when there is none, also while the last one is closing.
	static StoreController* Instance();
	// A popup of the server's led here: the map's chain of popups begins anew when the shop closes.
	static inline bool openFromEventPopup = false;
	// Another player plays now. Nothing recommends a tab yet, so there is none to forget.
	static void ResetRecommendTab() {}

	// Real seconds that each tab's rows take to leave.
	static constexpr float time_delay_iap = 0.4f;
	static constexpr float time_delay_bundle = 0.5f;
	static constexpr float time_delay_boost = 0.56f;

	void OpenStoreTab(STORE_TYPE type, bool showAll);
	void MoveToNextPage();
	void MoveToPreviousPage();
	// What a row's buy button does: gives the pack, whose rewards come out of the button.
	void BuyProduct(Node* button, const GameRewards& rewards, const AnalyticDatas& analyticDatas);
	// A lesson of the map gives this booster away.
	void BuyBoostTutorial(BOOST_TYPE type);
	// The map's chain of popups goes on when the shop closes.
	void SetNeedCallAutoPopup() { needCallAutoPopup = true; }
	void ShowOfferWallInfor();
	void HideOfferWallInfor();

	// From the common atlas and the shop's own; null when there is none.
	static Sprite* GetSprite(const std::string& name);
	static Sprite* GetStoreSprite(const std::string& name);

	// What the tabs copy for each row.
	Ref<Node> iapItem;
	Ref<Node> boosterItem;
	Ref<Node> boosterItemCommingSoon;

private:
	std::vector<Ref<StoreBtn>> storeBtn;
	Ref<Node> redPointBundle;
	Ref<Node> redPointBoost;
	Ref<IAPController> iapController;
	Ref<BundleController> bundleController;
	Ref<BoosterController> boosterController;
	Ref<UIHelper> uiOfferWallInfor;
	Ref<Node> makePurchaseDisableInter;
	Ref<Node> headerButton;
	Ref<Button> btnHelp;
	STORE_TYPE currentTab = STORE_TYPE::BUNDLE;
	bool needCallAutoPopup = false;
	bool justBuyInApp = false;

	COMPONENT(StoreController, UIPopWindows, iapItem, boosterItem, boosterItemCommingSoon, storeBtn, redPointBundle, redPointBoost, iapController,
		bundleController, boosterController, uiOfferWallInfor, makePurchaseDisableInter, headerButton, btnHelp)
};
