#include "game/analytics/AppTrackingTransparencyManager.h"

#include "game/data/DataUtils.h"

REGISTER(AppTrackingTransparencyManager)

// --- nothing calls these yet ---

bool AppTrackingTransparencyManager::CanAutoPopup() {
	return false;
}

bool AppTrackingTransparencyManager::IsAppTrackingAccepted() {
	return DataUtils::GetInt("IOS_REQUEST_ADS_TRACKING_ACCEPT") == 1;
}
