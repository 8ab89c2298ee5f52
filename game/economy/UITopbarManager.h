#pragma once

#include "game/foundation/SingletonPersistent.h"

// Shows the top bar, each time with what the screen below it needs.
class UITopbarManager : public SingletonPersistent<UITopbarManager> {
	COMPONENT(UITopbarManager, SingletonPersistent<UITopbarManager>)
public:
	// The bar as the map has it, made on first use. A scale of 0 makes it but keeps it out of sight.
	void ShowTopbarMap(float scaleSize = 1);
	void HideTopbarMap();
	// Back to what it showed before ShowTopBarCustom.
	static void UpdateTopBarState();
	// Above popups. restId says whose coins; -1: the current restaurant's. With addToLists the bar returns to what it showed
	// before once this is over.
	void ShowTopBarCustom(bool showGem, bool showCoin, bool showHeart, bool allBoost, bool blockClick, bool addGem,
		bool addToLists = true, int restId = -1, bool updateCoinGem = true);
	// The same with nothing but gems.
	static void ShowTopBarGem();
	// The same with gems and this restaurant's coins.
	void ShowTopBarUpgrade(bool blockClick, int restId, bool showAddButton);
	// Where it stands among the canvases.
	int GetTopBarOrder();
};
