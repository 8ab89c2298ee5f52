#pragma once

#include "engine/ui/Image.h"
#include "game/level/GAMEPLAY_POPUP_TYPE.h"
#include "game/level/GameplayPopupBaseController.h"

namespace EventQM {
	enum class EventCountType : int;
}

// The player is about to leave a level that has already scored in the week's competition. Shows the score and asks again.
class DontGiveUpController : public GameplayPopupBaseController {
public:
	// About: the offer (WARNING) or popup (LOST_HEART) where the player gave up, or leaving the game (GAMEPLAY_POPUP_TYPE_COUNT).
	// False when it can't be shown.
	static bool Open(GAMEPLAY_POPUP_TYPE about, EventQM::EventCountType eventCountType);

	void OnClickBtnOutSide() override {}
	// Gives up.
	void OnClickBtnClose() override { OnClosedpButton(); }

protected:
	void UpdateUI() override;

private:
	void Setups();
	void OnClosedpButton();
	void OnContinueButton();

	EventQM::EventCountType eventCountType{};
	Ref<Button> continueButton;
	Ref<Text> txtNumberScore;
	Ref<Image> iconTypeEvent;

	COMPONENT(DontGiveUpController, GameplayPopupBaseController, continueButton, txtNumberScore, iconTypeEvent)
};
