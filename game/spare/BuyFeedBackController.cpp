#include "game/spare/BuyFeedBackController.h"

#include "engine/core/Node.h"

REGISTER(BuyFeedBackController)

void BuyFeedBackController::OnStart() {
	node->SetActive(false);
}
