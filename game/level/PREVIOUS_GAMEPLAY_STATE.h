#pragma once

// How the last level ended.
enum class PREVIOUS_GAMEPLAY_STATE : int {
	WON,
	BURNT,
	TRASHED,
	CUS_LEAVED,
	NOT_ENOUGH_COINS,
	NOT_ENOUGH_CUS,
	QUIT_GAMEPLAY,
	NOT_ENOUGH_LIKE,
	NOT_ENOUGH_DISH,
	_COUNT, // it hasn't
};
