#pragma once

#include "game/shop/screens/StoreTab.h"

#include <map>
#include <string>

class BoosterItem;
class MsgIndicatorController;
enum class BOOST_TYPE : int;

// The shop's tab of boosters, which are sold for gems. One of them is on sale.
class BoosterController : public StoreTab {
public:
	void Init(StoreController* store);
	// Keeps the sale up to date from now on.
	void UpdateSalesBooster();
	// A lesson gives the booster away, if there is a row for it.
	void BuyBoostTutorial(BOOST_TYPE type);

	// A speech bubble at that place. The next tap there closes it.
	void ToggleMsg(Node* place, const std::string& term, const std::map<std::string, std::string>& values);
	void HideMsg();

protected:
	void OnStart() override;
	void OnDisable() override;

private:
	void UpdateSalesBoosterItem();
	BoosterItem* GetItem(size_t index) const;

	RoutineHandle salesRoutine;
	Ref<MsgIndicatorController> bubble;
	Ref<Node> bubblePlace; // where it is shown now

	COMPONENT(BoosterController, StoreTab)
};
