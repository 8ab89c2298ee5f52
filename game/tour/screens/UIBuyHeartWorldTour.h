#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Offers hearts for the world tour, for gems or for a video. Opens from the counter of hearts, and when a level can't begin without
// one.
class UIBuyHeartWorldTour : public UIPopWindows {
public:
	void OnShow() override;

protected:
	void UpdateUI() override;
	void OnStart() override;

private:
	void Refresh();
	void OnClickBtnBuy();
	void OnClickBtnWatch();
	void OnVideoWatched(bool isWatchedToEnd);

	Ref<Text> txtPrice;
	Ref<Text> txtContent;
	Ref<Text> txtNumHeart;
	Ref<Text> txtTimer;
	Ref<Text> txtFull;
	// Shown while the player has no heart.
	Ref<Button> btnBuy;
	Ref<Button> btnWatchAds;

	Ref<Button> btnOk;
	Ref<Node> countDownObject;
	Ref<Node> fullObject;

	COMPONENT(UIBuyHeartWorldTour, UIPopWindows, txtPrice, txtContent, txtNumHeart, txtTimer, txtFull, btnBuy, btnWatchAds, btnOk, countDownObject,
		fullObject)
};
