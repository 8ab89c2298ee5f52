#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/shop/screens/BtnFailurePack.h"
#include "game/shop/screens/StarterPackBtn.h"
#include "game/shop/screens/StarterPackController.h"
#include "game/shop/screens/StarterPackFailure.h"

REGISTER(StarterPackController)
REGISTER(StarterPackBtn)
REGISTER(StarterPackFailure)
REGISTER(BtnFailurePack)

void StarterPackController::Init(const std::optional<StarterPackItemCfg>&, POPUP_SHOW_TYPE, STARTERPACK_TYPE) {}

bool StarterPackBtn::IsAvailable(int) {
	return false;
}

void StarterPackBtn::CountDown(int) {}
void StarterPackBtn::Show() {}

void StarterPackBtn::Hide() {
	node->SetActive(false);
}

void BtnFailurePack::CheckShowBtn() {
	node->SetActive(false);
}
