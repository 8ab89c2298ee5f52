#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/shop/screens/SpecialOfferButton.h"
#include "game/shop/screens/SpecialOfferController.h"
#include "game/shop/screens/StarterPackV2Controller.h"

REGISTER(StarterPackV2Controller)
REGISTER(SpecialOfferController)
REGISTER(SpecialOfferButton)

void StarterPackV2Controller::Init(const StarterPackV2Data&, POPUP_SHOW_TYPE) {}
void SpecialOfferButton::SetCountDown(const std::string&) {}

void SpecialOfferButton::SetActive(bool isShown) {
	node->SetActive(isShown);
}
