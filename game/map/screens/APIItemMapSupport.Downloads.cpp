#include "engine/ui/Image.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataManager.h"
#include "game/data/DownloadController.h"
#include "game/data/DownloadUtils.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/RestaurantQueue.h"
#include "game/map/screens/RestaurantDownload.h"

// --- pictures ---

static void LoadPicture(int restId, std::string ItemMapConfigure::*link, Action<Sprite*> onLoaded = {}) {
	const ItemMapConfigure* row = APIItemMapSupport::FindItemMapConfigure(restId);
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

// The restaurant to download without being asked: one that the player has reached and whose files are missing, else the next one
// once the player comes near it. -1: none.
static int FindMissingRest() {
	for (int id : APIItemMapSupport::ListIdMap) {
		if (GameUtils::IsRestaurantUnLocked(id) && !RestaurantDownload::IsHere(id)) {
			return id;
		}
	}
	int newest = DataManager::Instance()->GetNewestResId();
	int next = APIItemMapSupport::GetRestUnlockByIdRest(newest);
	const ItemMapConfigure* row = APIItemMapSupport::FindItemMapConfigure(newest);
	bool isDue = row && next != -1 && APIItemMapSupport::GetCurrentKeyRest(newest) >= row->num_key_active_download;
	return isDue && !RestaurantDownload::IsHere(next) ? next : -1;
}

void APIItemMapSupport::CheckRestNeedDownload() {
	int next = FindMissingRest();
	if (next == -1 || RestaurantQueue::GetCurrentIndex() != -1 || !RestaurantDownload::IsInReach(next)) {
		return;
	}
	LoadAllPictures(next);
	if (RestaurantDownload::IsOffered(next)) {
		// A failed download doesn't stay in the queue: the next visit to the map tries again.
		RestaurantDownload::Begin(next, {}, [next] { RestaurantQueue::RemoveFromListQueueDownload(next); });
	}
}

void APIItemMapSupport::DoDownloadInBG(int restId) {
	if (RestaurantQueue::GetCurrentIndex() != -1 || RestaurantDownload::IsHere(restId) || !FindItemMapConfigure(restId) || !RestaurantDownload::IsInReach(restId)) {
		return;
	}
	LoadAllPictures(restId);
	if (RestaurantDownload::IsOffered(restId)) {
		RestaurantDownload::Begin(restId);
	}
}
