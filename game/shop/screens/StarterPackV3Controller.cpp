#include "game/shop/screens/StarterPackV3Controller.h"

REGISTER(StarterPackV3Controller)

void StarterPackV3Controller::OnCreate() {
	Base::OnCreate();
	isGift = true;
	ask = UIUtils::AskWhyBought;
}
