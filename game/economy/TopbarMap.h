#pragma once

#include "engine/core/Action.h"
#include "engine/values/Vector.h"
#include "game/foundation/Singleton.h"

class Button;
class Image;
class Text;

// The bar on top of the map and of many popups: hearts, coins, gems, boosters. Rewards fly to its icons, and hearts come back
// as long as it is there, hidden or not. UITopbarManager makes it and says what it shows; others only refresh it.
class TopbarMap : public Singleton<TopbarMap> {
public:
	// Where rewards fly to. While the bar is hidden, all of them are in one place.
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
	// Whose coins: -1 for the current restaurant's.
	void SetRestId(int id) { restId = id; }
	int GetCurrentRestId() const;

	// --- something arrived ---
	void ZoomGemTopbar();
	void ZoomCoinTopbar();
	virtual void ScaleAllBooster();
	virtual void ScaleIconGem();
	virtual void ScaleIconCoin();

	// Slides in from above.
	virtual void PlayAnimMove(Action<> onCompleted = {});
	void BlockClick();
	void UnBlockClick();
	int GetOrderInLayer() const;
	void OnSetLayerTopbar(int order);
	// Some are missing, and they aren't unlimited.
	static bool CanShowAddHeartButton();

private:
	int restId = -1;
	Ref<Node> rootRect; // what is made smaller on tablets and above popups
	Ref<Node> coinBar;
	Ref<Text> txtCoin;
	Ref<Button> btnAddCoin;
	Ref<Button> btnAddGem; // the gems themselves
	Ref<Text> txtGem;
	Ref<Node> addGemIcon;
	Ref<Text> txtNumHeart;
	Ref<Button> btnAddHeart;
	Ref<Node> groupHeartNormal;
	Ref<Text> txtHeart; // when the next one comes; the small text says the same beside btnAddHeart
	Ref<Text> txtHeartTimerSmall;
	Ref<Node> groupHeartInfinity;
	Ref<Text> txtCountInfinity;
	Ref<Node> allBoostBar;
	Ref<Node> rewardTimerRoot; // until when the shop gives more
	Ref<Text> txtTimerNew;

	COMPONENT(TopbarMap, Singleton<TopbarMap>, iconCoin, iconGem, imgAllBoosts, imgHeart, rootRect, coinBar, txtCoin, btnAddCoin, btnAddGem, txtGem,
		addGemIcon, txtNumHeart, btnAddHeart, groupHeartNormal, txtHeart, txtHeartTimerSmall, groupHeartInfinity, txtCountInfinity, allBoostBar,
		rewardTimerRoot, txtTimerNew)
};
