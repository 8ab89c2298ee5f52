#pragma once

#include "engine/ui/Image.h"
#include "game/economy/screens/UIFlyFx.h"
#include "game/level/GameplayPopupBaseController.h"

// The common frame of the offers to go on with a level that is about to be lost: first why, then what it costs. The player
// goes on (Deal) or gives up (Close).
class WarningPopupBaseController : public GameplayPopupBaseController {
public:
	// Runs when the reason gives way to the offer.
	Action<> onHideReason2;

	// Tell what went wrong: each kind of offer has one of them.
	virtual void Setups() {}
	virtual void ShowFocusAnim() {}
	// Skips that, since the player knows.
	virtual void SetupWithoutFocus() { HideReason(); }
	// The offer itself. A few levels have none, and are lost instead.
	virtual void HideReason();
	// For templates whose animations end the reason, or show the offer.
	void DelayHideReson();
	virtual void ShowPanelRoot();

	// Only the buttons end it.
	void OnClickBtnOutSide() override {}
	void OnClickBtnClose() override;
	// Goes on with the level, for a booster, for gems or, in a tutorial, for nothing.
	void OnWarningPopupButtonPressed_Deal(bool useByTutorial);
	void OnWarningPopupButtonPressed_Close(bool delayTimeShowLose);

protected:
	void UpdateUI() override;
	// Darkens the level behind the offer, as other popups do when they open.
	void Darken();
	// The picture of what the level asks for.
	std::string GetModePlay() const;
	virtual void ShowReasonLose(const std::string& iconName);
	// A tutorial gives the offer away. True when it shows.
	virtual bool CheckShowTutorialEndOfBooter() { return false; }
	// Shows that the player goes on, and closes.
	virtual void PlayAnimToIcon(Action<> onFinishAnim);
	virtual void TrackBuyBoostEvent() {}

	Ref<UIFlyFx> uiFlyFx;
	Ref<Text> warningPopupGameplayStatusText;
	Ref<Button> warningPopupDealButton;
	Ref<Image> statusIcon;
	Ref<Text> warningPopupReasonText;
	Ref<Text> warningPopupDealText;
	Ref<Node> gemGo;
	Ref<Node> panelRoot;
	Ref<Node> groupReason;
	Ref<Text> txtReasonLose;
	Ref<Image> iconLose;
	Ref<Button> btnReason;

private:
	Routine WaitForHands();

	bool isReasonOver = false;
	bool isDecided = false; // one answer is enough

	COMPONENT(WarningPopupBaseController, GameplayPopupBaseController, uiFlyFx, warningPopupGameplayStatusText, warningPopupDealButton,
		statusIcon, warningPopupReasonText, warningPopupDealText, gemGo, panelRoot, groupReason, txtReasonLose, iconLose, btnReason)
	OPERATIONS(DelayHideReson, ShowPanelRoot)

	// --- nothing calls these yet ---
public:
	// Runs just before onHideReason2.
	Action<> onHideReason;
	Vector3 ButtonWolrdPosition() const override;
};
