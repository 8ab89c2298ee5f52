#pragma once

// Why a level stands still. It runs while there is no reason.
enum class HOLD_REASON {
	POPUP,         // one of the level's popups is open, from the pause to the offers, or the next one is about to open
	RECIPES,       // the recipe card is shown
	QUIT_QUESTION, // the player is asked whether to leave the game
	PROGRESS,      // the player is asked which progress to keep
	MOTIONS,       // a tutorial pauses what carries the level's tags; everything else moves on
};
