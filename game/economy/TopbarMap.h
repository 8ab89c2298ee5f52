#pragma once

#include "game/foundation/Singleton.h"

class Image;

// The bar on top of the map and of many popups: hearts, coins, gems, boosters. Rewards fly to its icons.
class TopbarMap : public Singleton<TopbarMap> {
public:
	Ref<Image> iconCoin;
	Ref<Image> iconGem;
	Ref<Image> imgAllBoosts;

	// A small jump when something arrived.
	virtual void ScaleAllBooster();
	virtual void ScaleIconGem();
	virtual void ScaleIconCoin();

	COMPONENT(TopbarMap, Singleton<TopbarMap>, iconCoin, iconGem, imgAllBoosts)
};
