#include "game/tour/screens/UIRewardHeartWorldTour.h"

#include "game/data/TableGlobal.h"
#include "game/tour/WorldTourManager.h"

REGISTER(UIRewardHeartWorldTour)

void UIRewardHeartWorldTour::UpdateUI() {
	txtNumber->SetText("+" + std::to_string(WorldTourManager::GetSettings().world_tour_reward_live_ads));
}
