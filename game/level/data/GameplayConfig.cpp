#include "game/level/data/GameplayConfig.h"

#include "game/foundation/Utilities.Collections.h"

bool GameplayConfig::IsRemoveFlashFryEffectItem(const std::string& itemName) const {
	return QuillBarrow::Utilities::FindIndex(removeFlashFryEffectItems, itemName) >= 0;
}
