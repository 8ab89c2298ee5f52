#include "game/map/screens/ItemLevelReplay.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/PlayedLevel.h"
#include "game/map/screens/ItemLevel.h"
#include "game/map/screens/ScrollPopupLevel.h"
#include "game/map/screens/WorldMapUIController.h"

REGISTER(ItemLevelReplay)

void ItemLevelReplay::OnStart() {
	btnLevel->onClick.Add(this, &ItemLevelReplay::OnClickButtonLevel);
}

void ItemLevelReplay::InitDataReplay(int indexItem) {
	tier = indexItem - 1;
	objRoot->SetActive(tier >= 1 && tier <= APIItemMapSupport::GetMaxStageRestaurant(PlayedLevel::CurrentRestaurant));
	if (objRoot->IsActive()) {
		iconStar->SetSprite(ItemLevel::GetStarSprite(tier));
		txtLevel->SetText(std::to_string(PlayedLevel::CurrentLevel) + " - " + std::to_string(tier));
	}
}

void ItemLevelReplay::OnChangeBgItem(float scale) {
	const ScrollPopupLevel* list = node->GetAbove<ScrollPopupLevel>();
	imgBackground->SetSprite(scale < 0.85f ? list->bgItemNormal : list->bgItemChoose);
}

void ItemLevelReplay::OnClickButtonLevel() {
	if (WorldMapUIController* buttons = WorldMapUIController::Instance()) {
		buttons->OnClickBtnLevel(PlayedLevel::CurrentRestaurant, PlayedLevel::CurrentLevel, tier);
	}
}
