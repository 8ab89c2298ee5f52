#pragma once

#include "game/shop/screens/StarterPackV2Controller.h"

// The pack of StarterPackV2Controller as a present: it comes in a gift's box, and nobody asks for an e-mail address afterwards.
// Nothing opens it yet.
class StarterPackV3Controller : public StarterPackV2Controller {
protected:
	void OnCreate() override;

	COMPONENT(StarterPackV3Controller, StarterPackV2Controller)
};
