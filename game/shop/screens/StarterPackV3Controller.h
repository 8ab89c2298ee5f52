#pragma once

#include "game/shop/screens/StarterPackV2Controller.h"

// The same pack as a present: it comes in a gift's box, and nobody asks for an e-mail address afterwards. Its template is opened
// and filled like that of the other one.
class StarterPackV3Controller : public StarterPackV2Controller {
protected:
	void OnCreate() override;

	COMPONENT(StarterPackV3Controller, StarterPackV2Controller)
};
