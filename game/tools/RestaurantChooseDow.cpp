#include "game/tools/RestaurantChooseDow.h"

#include "engine/ui/Text.h"
#include "game/level/testers/CheatRestaurantManager.h"

REGISTER(RestaurantChooseDow)

void RestaurantChooseDow::ClickChooseRes() {
	CheatRestaurantManager::Instance()->SetRestaurantChoose(idRes, node->GetChild(0)->Get<Text>()->GetText());
}
