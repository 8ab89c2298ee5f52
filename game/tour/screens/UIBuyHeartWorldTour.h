#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Brings the world tour's hearts back, for gems or for a video. Opens from their counter, and where a level can't begin for want
// of one.
class UIBuyHeartWorldTour : public UIPopWindows {
public:
	void OnShow() override;
	void OnClickBtnClose() override;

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
	Ref<Button> btnBuy; // these two while there is none
	Ref<Button> btnWatchAds;
	Ref<Button> btnOk;
	Ref<Node> countDownObject;
	Ref<Node> fullObject;

	COMPONENT(UIBuyHeartWorldTour, UIPopWindows, txtPrice, txtContent, txtNumHeart, txtTimer, txtFull, btnBuy, btnWatchAds, btnOk, countDownObject,
		fullObject)
};
