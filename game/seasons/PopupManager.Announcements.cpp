#include "game/analytics/GameAnalyticManager.h"
#include "game/data/AssetBundleLoader.h"
#include "game/foundation/Logger.h"
#include "game/foundation/Md5Utils.h"
#include "game/seasons/EventPopupData.h"
#include "game/seasons/EventPopupManager.h"
#include "game/ui/popups/PopupManager.h"

bool PopupManager::LoadEventPopup(const std::string& popupName, const EventPopupData* event, const Action<Node*>& create) {
	if (!event || event->template_type != 0) {
		return false;
	}
	Logger::Instance()->Debug<PopupManager>("LoadEventPopup bundleName = {0}", popupName);
	AssetBundleLoader::Instance()->LoadAssetBundleCustom(EventPopupManager::EVENT_POPUP_SAVE_PATH, Md5Utils::CreateMD5Hash(event->asset_url), popupName, create);
	GameAnalyticManager::TrackPopup(popupName + "_" + std::to_string(event->id));
	return true;
}
