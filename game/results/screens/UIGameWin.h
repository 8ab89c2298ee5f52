#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"
#include "game/economy/GameRewards.h"
#include "game/results/WinFigures.h"
#include "game/ui/popups/UIPopWindows.h"

#include <map>

class CoinStream;
class SkeletonView;

namespace Gameplay {
	struct GameplayDataRow;
}

// The popup after a won level of a restaurant: its star lands, its coins are counted up and credited, and those who won a
// level's last stage get a lucky box. The level opens it once the win is booked; its way out is the map.
class UIGameWin : public UIPopWindows, public TakesPress {
public:
	void OnShow() override;
	void OnHide(Action<> onHideDone = {}) override;
	// Anywhere beside its buttons: the information bubble goes.
	void OnPointerDown(const PointerEvent& event) override;

	void OnCLickButtonGreat();
	void OnClickButtonAds();
	void OnClickBtnTotal();
	void OnClickBtnTip();
	void OnClickBtnCombo();
	void OnClickBtnEarn();

protected:
	void OnEnable() override;
	void OnStart() override;
	void OnResize() override;
	void OnDestroy() override;

private:
	// --- content ---
	void ShowContent();
	void ShowTitle(const Gameplay::GameplayDataRow& row);
	void ShowFigures(const Gameplay::GameplayDataRow& row);
	void ShowStars();
	void OnStarLanded();
	void ReportWin();
	void CheckNoAdsOffer();

	// --- coins ---
	void CreditCoins();
	void CountCoins();
	void CountFigure(int figure, Ref<Text> text, Ref<Node> flare, float delay);
	void CountTotal(int amount);
	void FillTopBar();
	bool WinsLuckyBox() const;
	void TakeLuckyBox();
	void OpenLuckyBox();
	void OnLuckyBoxClaimed();
	void CelebrateStars();
	void OnVideoWatched(bool isWatchedToEnd);

	// --- information ---
	void ShowBubble(Vector2 place, const std::string& key, int number);
	void HideBubble();

	std::string GetLevelText() const; // for reports

	int idRes = 0;
	int level = 0;
	int tier = 0; // 99 when the level was played again
	WinFigures figures;
	int currentValueCoinTotal = 0; // where the total's count ends
	Tween countTotal;
	Vector2 recttransformInit;
	Vector2 lastPositon; // of the bubble; 0,0: it is hidden
	Tween tHide;
	bool isWatchAds = false;
	GameRewards luckyRewards;
	bool isBoxComing = false; // it would go with the popup: nobody leaves before it is claimed

	Ref<Node> normalRoot;
	Ref<Node> hardRoot;
	Ref<Node> superHardRoot;
	Ref<Text> txtLevel;
	Ref<Text> txtHardLevel;
	Ref<Text> txtSuperHardLevel;
	Ref<Text> txtCoinFood;
	Ref<Text> txtTip;
	Ref<Text> txtCombo;
	Ref<Text> txtTotalCoin;
	Ref<Text> txtTargetEarn;
	Ref<Node> groupTartgetEarn;
	Ref<Image> iconTypeLevel;
	Ref<Image> iconTip;
	Ref<Image> iconCombo;
	Ref<Image> iconCoinAds;
	Ref<Sprite> sprLike;
	Ref<Sprite> sprDish;
	Ref<Sprite> sprRushHour;
	Ref<Sprite> sprCustomer;
	Ref<Sprite> sprStarWin;
	Ref<Sprite> sprTipDisable;
	Ref<Sprite> sprComboDisable;
	std::vector<Ref<Image>> imgStarWin; // the star just won, then those of the other stages
	Ref<Node> starFx;                   // what bursts when it lands
	Ref<Button> btnGreat;
	Ref<Button> btnAds;
	Ref<Button> btnEarn;
	Ref<Button> btnTip;
	Ref<Button> btnCombo;
	Ref<Button> btnTotalCoin;
	Ref<Node> bubbleInfor;
	Ref<Text> txtInfor;
	Ref<Node> flareCoinEarn;
	Ref<Node> flareCoinTip;
	Ref<Node> flareCoinCombo;
	Ref<Node> flareCoinTotal;
	Ref<SkeletonView> spineCoin;
	Ref<CoinStream> coinStream;
	Ref<Node> mainChar;

	COMPONENT(UIGameWin, UIPopWindows, normalRoot, hardRoot, superHardRoot, txtLevel, txtHardLevel, txtSuperHardLevel, txtCoinFood, txtTip, txtCombo,
		txtTotalCoin, txtTargetEarn, groupTartgetEarn, iconTypeLevel, iconTip, iconCombo, iconCoinAds, sprLike, sprDish, sprRushHour, sprCustomer,
		sprStarWin, sprTipDisable, sprComboDisable, imgStarWin, starFx, btnGreat, btnAds, btnEarn, btnTip, btnCombo, btnTotalCoin, bubbleInfor, txtInfor,
		flareCoinEarn, flareCoinTip, flareCoinCombo, flareCoinTotal, spineCoin, coinStream, mainChar)
};
