#pragma once

#include "engine/core/Component.h"

class StoreController;

// The shop's first tab: bundles, and gem packs in pairs below. At first it shows only some of them.
class BundleController : public Component {
public:
	bool IsInit = false; // its rows are there

	void Init(StoreController* store, bool showAll);
	void OnShowMore();
	void ResetScroll();
	// The rows leave, the last one first, and are destroyed.
	void Dispose();

	COMPONENT(BundleController, Component)
};
