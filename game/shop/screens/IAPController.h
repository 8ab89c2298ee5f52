#pragma once

#include "engine/core/Component.h"

class StoreController;

// The shop's tab of gem packs.
class IAPController : public Component {
public:
	bool IsInit = false; // its rows are there

	void Init(StoreController* store);
	void InitItem();
	// The rows leave, the last one first, and are destroyed.
	void Dispose();

	COMPONENT(IAPController, Component)
};
