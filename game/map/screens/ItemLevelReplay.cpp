#include "game/map/screens/ItemLevelReplay.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/level/GameplayManager.h"
#include "game/map/APIItemMapSupport.h"
#include "game/map/screens/ItemLevel.h"
#include "game/map/screens/ScrollPopupLevel.h"
#include "game/map/screens/WorldMapUIController.h"

REGISTER(ItemLevelReplay)

using Gameplay::GameplayManager;

void ItemLevelReplay::OnStart() {
	btnLevel->onClick.Add(this, &ItemLevelReplay::OnClickButtonLevel);
}

void ItemLevelReplay::InitDataReplay(int indexItem) {
	tier = indexItem - 1;
	objRoot->SetActive(tier >= 1 && tier <= APIItemMapSupport::GetMaxStageRestaurant(GameplayManager::CurrentRestaurant));
	if (objRoot->IsActive()) {
		iconStar->SetSprite(ItemLevel::GetStarSprite(tier));
		txtLevel->SetText(std::to_string(GameplayManager::CurrentLevel) + " - " + std::to_string(tier));
	}
}

void ItemLevelReplay::OnChangeBgItem(float scale) {
	const ScrollPopupLevel* list = node->GetAbove<ScrollPopupLevel>();
	imgBackground->SetSprite(scale < 0.85f ? list->bgItemNormal : list->bgItemChoose);
}

void ItemLevelReplay::OnClickButtonLevel() {
	if (WorldMapUIController* buttons = WorldMapUIController::Instance()) {
		buttons->OnClickBtnLevel(GameplayManager::CurrentRestaurant, GameplayManager::CurrentLevel, tier);
	}
}
