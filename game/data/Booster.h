#pragma once

#include "game/data/GameRewardItem.h"

#include <span>

enum class BOOST_TYPE : int;

// What the wallet, rewards, the shop and reports want to know of a booster: each has a row in Booster.cpp. What it does in a level
// stands in game/level/BoosterEffect.cpp, what it costs and from where on players have it in table_booster.json.
struct Booster {
	BOOST_TYPE type;
	REWARD_TYPE reward;       // the one that brings some
	REWARD_TYPE freeTime;     // the one that makes it free for a while; NONE: there is none
	const char* stock;        // the wallet's key for how many the player has
	const char* freeUntil;    // and for the time until which it is free
	int start;                // what a new player has
	const char* picture;      // in the common atlas
	const char* freePicture;
	bool hasSmallPicture;     // the same name with "_s"
	const char* report;       // what events of analytics call its use; empty: they have other numbers for it

	// Just those that last for a whole level. A level takes no others from the map.
	bool CanBeFree() const { return freeTime != REWARD_TYPE::NONE; }

	static std::span<const Booster> GetAll();
	// Null for a number that is no booster.
	static const Booster* Find(BOOST_TYPE type);
	// The one that this reward brings, or makes free. Null when it is about something else.
	static const Booster* Find(REWARD_TYPE reward);
};
