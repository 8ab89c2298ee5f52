#pragma once

#include "game/ui/popups/UIPopWindows.h"

// A small gift for a player who has come some way, and then the question how the game is: UIRateNew. The map opens it once.
class UIRate : public UIPopWindows {
public:
	void OnShow() override;
	// However it is closed, the gift comes.
	void OnClickBtnClose() override { OnClickButtonClaim(); }
	void OnClickButtonClaim();

protected:
	void OnStart() override;
	void UpdateUI() override { SetUpUI(); }

private:
	void SetUpUI();
	void CreateGift();
	void AskHowItIs();

	bool isClaimed = false;
	Ref<Button> btnRate;
	Ref<Text> txtGem; // how much there is
	Ref<Node> gem;    // what flies to the top bar

	COMPONENT(UIRate, UIPopWindows, btnRate, txtGem, gem)
};
