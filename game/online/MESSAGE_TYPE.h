#pragma once

// What an entry of the team's chat is.
enum class MESSAGE_TYPE : int {
	CHAT = -1, // a text, or a sticker
	HEART = 0, // somebody needs hearts
	BOOST = 1, // somebody needs a booster
	GREEN_MSG = 2, // notices, by their colour
	YELLOW_MSG = 3,
	RED_MSG = 4,
	REQUEST_JOIN = 5,
	MEMBER_JOIN = 6,
	MEMBER_LEFT = 7,
	NEW_RESTAURANT = 8, // somebody has opened one, and treats the team
	UPGRADE_FULL = 9,
	MODERATOR_CHANGE = 10,
	COIN = 11,      // somebody needs coins
	EVENT_WKZ = 12, // about the weekly event
};
