#pragma once

#include "engine/ui/Image.h"
#include "game/level/GAMEPLAY_POPUP_TYPE.h"
#include "game/level/GameplayPopupBaseController.h"

#include <optional>

namespace EventQM {
	enum class EventCountType : int;
}

// The player is about to leave a level that has already scored in the week's competition. Shows the score and asks again.
class DontGiveUpController : public GameplayPopupBaseController {
public:
	struct Question {
		// Where the player gave up: at an offer to go on (WARNING), at the pause's way out (LOST_HEART), or by quitting the game
		// (GAMEPLAY_POPUP_TYPE_COUNT).
		GAMEPLAY_POPUP_TYPE about;
		Action<> giveUp;
		Action<> playOn;
	};
	// Asks again if the level has scored for that competition; otherwise, or without one, the player gives up at once.
	static void AskBefore(const Question& question, std::optional<EventQM::EventCountType> eventCountType);

	void OnClickBtnOutSide() override {}
	// Gives up.
	void OnClickBtnClose() override { OnClosedpButton(); }

protected:
	void UpdateUI() override;

private:
	static bool Open(const Question& question, EventQM::EventCountType eventCountType); // false when it can't be shown
	void Setups();
	void OnClosedpButton();
	void OnContinueButton();

	Question question{};
	EventQM::EventCountType eventCountType{};
	Ref<Button> continueButton;
	Ref<Text> txtNumberScore;
	Ref<Image> iconTypeEvent;

	COMPONENT(DontGiveUpController, GameplayPopupBaseController, continueButton, txtNumberScore, iconTypeEvent)
};
