#include "game/map/PreviewManager.h"

#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"

static constexpr const char* SHOWN = "show_preview";

bool PreviewManager::IsShowUIPreview() {
	if (DataManager::GetCommon().GetInt(SHOWN) >= 1) {
		return false;
	}
	DataManager* progress = DataManager::Instance();
	return progress->GetRestaurantLevels(1) >= GameConfigManager::GetGlobal().levelUnlockPreview && progress->GetRestaurantLevels(4) < 4;
}

void PreviewManager::SetKeyShowPreview() {
	DataManager::GetCommon().SetInt(SHOWN, 1);
	onRead.Raise();
}

// --- nothing calls these yet ---

bool PreviewManager::IsHasKeyPreview() {
	return DataManager::GetCommon().GetInt(SHOWN) == 1;
}
