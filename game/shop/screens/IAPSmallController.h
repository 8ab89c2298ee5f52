#pragma once

#include "game/shop/screens/OfferPopup.h"

struct IAPItemCfg;

// Offers two packs of gems that fit what the player lacks, and the way to all others. Nothing opens it yet: missing gems lead to
// a running offer, or to the shop.
class IAPSmallController : public OfferPopup {
public:
	// What a pack's button does.
	void Buy(const GameRewards& rewards, const Component* button);

protected:
	void OnStart() override;

private:
	void AddPacks();
	void AddCell(const IAPItemCfg* pack, bool hasBonus);

	int gemNeed = 0;
	int cells = 0;
	Ref<Node> itemRoot;
	Ref<Node> iapItem; // copied for each cell

	COMPONENT(IAPSmallController, OfferPopup, itemRoot, iapItem)

	// --- nothing calls these yet ---
public:
	// How many gems the player lacks. Called once the popup is open.
	void Init(int gems) { gemNeed = gems; }
};
