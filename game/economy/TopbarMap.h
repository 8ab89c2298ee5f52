#pragma once

#include "engine/core/Action.h"
#include "engine/motion/Tween.h"
#include "engine/values/Vector.h"
#include "game/foundation/Singleton.h"

class Button;
class Image;
class Text;
struct TopBarState;

// The bar on top of the map and of many popups: hearts, coins, gems, boosters. Rewards fly to its icons, and hearts come back
// as long as it is there, hidden or not. UITopbarManager makes it and says what it shows; others only refresh it.
class TopbarMap : public Singleton<TopbarMap> {
public:
	// Where rewards fly to.
	Ref<Image> iconCoin;
	Ref<Image> iconGem;
	Ref<Image> imgAllBoosts;
	Ref<Node> imgHeart;
	Vector3 GetPosCoin() const;
	Vector3 GetPosGem() const;

	// --- shows what the player has now ---
	void OnSetDataUI(); // all of it
	void UpdateCoinGemTopbar();
	void UpdateNumHeart();
	// The hearts' number stands still as long as that node is seen, so that it doesn't give away a prize that is still to be shown.
	// Null lets it go on.
	void HoldHearts(Node* secret);
	// Whose coins it shows.
	int GetCurrentRestId() const;

	// --- something arrived ---
	void ZoomGemTopbar();
	virtual void ScaleAllBooster();
	virtual void ScaleIconGem();
	virtual void ScaleIconCoin();

	// Slides in from above.
	virtual void PlayAnimMove(Action<> onCompleted = {});
	int GetOrderInLayer() const;
	void OnSetLayerTopbar(int order);
	// Some hearts are missing, and they aren't unlimited.
	static bool CanShowAddHeartButton();

	// Raised every second, after hearts have come back. Countdowns in popups follow it, so that they change together with the bar's.
	static inline Listeners<> onTick;
	// The bar appeared, went, changed its place, or shows more or less on its left side.
	static inline Listeners<> onShown;

	// --- for UITopbarManager ---
	// On the map all counters stand side by side; above popups they leave the middle free.
	void ShowState(const TopBarState& state, bool isOnMap);
	void SetShown(bool isShown);
	bool IsShown() const;
	// The bar stands beside the map's own buttons. Otherwise it is above a popup, in the screen's corners.
	bool IsOnMap() const { return isOnMap; }
	// It shows hearts or coins, which stand on the left.
	bool HasLeftSide() const;

protected:
	void OnEnable() override;
	void OnStart() override;
	void OnDisable() override;
	void OnResize() override;

private:
	// A number that runs to what the player has.
	struct Counter {
		int shown = 0;
		Tween run;
	};
	void ShowNumber(Counter& counter, Text* label, int number);
	void RunTo(Counter& counter, const Ref<Text>& label, const Ref<Image>& icon, int number);
	void OnCurrencyChange();
	void Tick();
	void ShowShopTimer();
	void Place();
	void Appear();

	void OnClickBtnAddGem();
	void OnClickBtnAddHeart();
	void OnClickBtnInfinity();

	int restId = -1;
	bool isOnMap = true; // not above a popup
	Counter coins;
	Counter gems;
	Ref<Node> secretOfHearts;
	Tween appearing;
	Tween slide;

	Ref<Node> rootRect;  // as wide as the screen, or as the counters
	Ref<Node> leftSide;  // hearts and coins
	Ref<Node> rightSide; // gems and boosters
	Ref<Node> coinBar;
	Ref<Text> txtCoin;
	Ref<Button> btnAddGem; // the gems themselves
	Ref<Text> txtGem;
	Ref<Node> addGemIcon;
	Ref<Text> txtNumHeart;
	Ref<Button> btnAddHeart; // the hearts themselves, while some are missing
	Ref<Node> groupHeartNormal;
	Ref<Text> txtHeart; // when the next one comes; the small text says the same beside btnAddHeart
	Ref<Text> txtHeartTimerSmall;
	Ref<Node> groupHeartInfinity;
	Ref<Button> btnInfinity; // the hearts themselves, while they are unlimited
	Ref<Text> txtCountInfinity;
	Ref<Node> allBoostBar;
	Ref<Node> rewardTimerRoot; // until when the shop gives more
	Ref<Text> txtTimerNew;

	COMPONENT(TopbarMap, Singleton<TopbarMap>, iconCoin, iconGem, imgAllBoosts, imgHeart, rootRect, leftSide, rightSide, coinBar, txtCoin, btnAddGem,
		txtGem, addGemIcon, txtNumHeart, btnAddHeart, groupHeartNormal, txtHeart, txtHeartTimerSmall, groupHeartInfinity, btnInfinity,
		txtCountInfinity, allBoostBar, rewardTimerRoot, txtTimerNew)

	// --- nothing calls these yet ---
public:
	// Whose coins it shows: -1 for the current restaurant's.
	void SetRestId(int id) { restId = id; }
	// Coins arrived: their number jumps.
	void ZoomCoinTopbar();
	// A blocked bar takes no touches.
	void BlockClick();
	void UnBlockClick();
};
