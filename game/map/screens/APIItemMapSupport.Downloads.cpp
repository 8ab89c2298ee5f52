#include "engine/ui/Image.h"
#include "game/data/DataManager.h"
#include "game/data/DownloadController.h"
#include "game/data/DownloadUtils.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/RestaurantQueue.h"
#include "game/map/APIItemMapSupport.h"
#include "game/map/screens/RestaurantDownload.h"

// --- pictures ---

static void LoadPicture(int restId, std::string ItemMapConfigure::*link, Action<Sprite*> onLoaded = {}) {
	const ItemMapConfigure* row = APIItemMapSupport::GetDataRest(restId);
	if (row && !(row->*link).empty()) {
		DownloadUtils(DownloadController::Instance()).LoadRestaurantResouces(row->*link, std::move(onLoaded));
	}
}

void APIItemMapSupport::DownAvatarRest(int rest_id) {
	LoadPicture(rest_id, &ItemMapConfigure::link_down_icon);
}

void APIItemMapSupport::DownBgGameplay(int rest_id) {
	LoadPicture(rest_id, &ItemMapConfigure::link_bg_rest);
}

void APIItemMapSupport::DownBgMapRest(int rest_id) {
	LoadPicture(rest_id, &ItemMapConfigure::link_bg_map);
}

void APIItemMapSupport::DownloadUnlockIconRest(int rest_id) {
	LoadPicture(rest_id, &ItemMapConfigure::link_down_icon_unlock);
}

static void LoadAllPictures(int restId) {
	APIItemMapSupport::DownAvatarRest(restId);
	APIItemMapSupport::DownBgGameplay(restId);
	APIItemMapSupport::DownBgMapRest(restId);
	APIItemMapSupport::DownloadUnlockIconRest(restId);
}

void APIItemMapSupport::LoadBgMap(int rest_id, Image* imgBg) {
	LoadPicture(GetRestUnlockByIdRest(rest_id), &ItemMapConfigure::link_bg_map, {imgBg, &Image::SetSprite});
}

void APIItemMapSupport::LoadBgGameplay(int rest_id, Image* imgBg) {
	LoadPicture(GetRestUnlockByIdRest(rest_id), &ItemMapConfigure::link_bg_rest, {imgBg, &Image::SetSprite});
}

// --- restaurants ---

void APIItemMapSupport::CheckRestNeedDownload() {
	int newest = DataManager::Instance()->GetNewestResId();
	const ItemMapConfigure* row = GetDataRest(newest);
	// Whoever was offline at the last key has opened a restaurant that isn't here yet.
	bool isMissing = row && !RestaurantDownload::IsHere(newest);
	int next = isMissing ? newest : GetRestUnlockByIdRest(newest);
	bool isDue = isMissing || (row && next != -1 && GetCurrentKeyRest(newest) >= row->num_key_active_download);
	if (!isDue || RestaurantQueue::GetCurrentIndex() != -1 || RestaurantDownload::IsHere(next) || !GameUtils::HasInternet()) {
		return;
	}
	LoadAllPictures(next);
	if (RestaurantDownload::IsOffered(next)) {
		// Nobody has asked for it: the next look at the map is soon enough for another try.
		RestaurantDownload::Begin(next, {}, [next] { RestaurantQueue::RemoveFromListQueueDownload(next); });
	}
}

void APIItemMapSupport::DoDownloadInBG(int restId) {
	if (RestaurantQueue::GetCurrentIndex() != -1 || RestaurantDownload::IsHere(restId) || !GetDataRest(restId) || !GameUtils::HasInternet()) {
		return;
	}
	LoadAllPictures(restId);
	if (RestaurantDownload::IsOffered(restId)) {
		RestaurantDownload::Begin(restId);
	}
}
