#pragma once

#include "engine/ui/ScrollView.h"

class StoreController;
class StoreItem;

// The base of the shop's tabs: items that come one after the other. They scroll only when there isn't room for all of them:
// otherwise a finger that is drawn across them turns to the next tab.
class StoreTab : public Component {
public:
	bool IsInit = false; // its items are there

	void ResetScroll();
	// The last item leaves first.
	void PlayAnimHide();

protected:
	void OnResize() override;
	// Adds a copy of original. The higher its place, the later it appears.
	template <class Item>
	Item* Add(Ref<Node> original, int place) {
		return static_cast<Item*>(AddItem(original, place));
	}

	std::vector<Ref<StoreItem>> listItem; // in their order
	Ref<ScrollView> scrollRect;
	Ref<StoreController> storeController;

private:
	StoreItem* AddItem(Ref<Node> original, int place);

	COMPONENT(StoreTab, Component, scrollRect)
};
