#pragma once

// The popups that open over a level.
enum class GAMEPLAY_POPUP_TYPE : int {
	PAUSE,
	WARNING, // an offer to go on with a level that is about to be lost
	LOST_HEART,
	BUY_BOOSTER_IN_PAUSE,
	BUY_BOOSTER_IN_PLAY,
	GAMEPLAY_POPUP_TYPE_COUNT, // none; for the give-up popup: it asks whether to quit the app
	DONT_GIVEUP,
};
