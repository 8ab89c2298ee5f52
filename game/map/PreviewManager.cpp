#include "game/map/PreviewManager.h"

#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"

static constexpr const char* SHOWN = "show_preview";

bool PreviewManager::IsShowUIPreview() {
	if (DataManager::GetCommon().GetInt(SHOWN) >= 1) {
		return false;
	}
	constexpr int FIRST = 1; // the ids of the map's first two restaurants
	constexpr int SECOND = 4;
	constexpr int TOO_LATE = 4; // levels of the second one
	DataManager* progress = DataManager::Instance();
	return progress->GetRestaurantLevels(FIRST) >= GameConfigManager::GetGlobal().levelUnlockPreview && progress->GetRestaurantLevels(SECOND) < TOO_LATE;
}

void PreviewManager::SetKeyShowPreview() {
	DataManager::GetCommon().SetInt(SHOWN, 1);
	onRead.Raise();
}

// --- nothing calls these yet ---

bool PreviewManager::IsHasKeyPreview() {
	return DataManager::GetCommon().GetInt(SHOWN) == 1;
}
