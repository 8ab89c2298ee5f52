#pragma once

#include "engine/core/Component.h"
#include "game/economy/BOOST_TYPE.h"

class StoreController;

// The shop's tab of boosters, which are sold for gems.
class BoosterController : public Component {
public:
	bool IsInit = false; // its rows are there

	void Init(StoreController* store);
	void InitItem();
	void ResetScrollView();
	// Keeps the sale up to date from now on.
	void UpdateSalesBooster();
	// A lesson gives the booster away, if there is a row for it.
	void BuyBoostTutorial(BOOST_TYPE type);
	// The rows leave, the last one first, and are destroyed.
	void Dispose();

	COMPONENT(BoosterController, Component)
};
