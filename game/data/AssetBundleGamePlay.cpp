#include "game/data/AssetBundleGamePlay.h"

#include "engine/storage/Files.h"
#include "game/data/AssetBundleDefine.h"
#include "game/data/AssetBundleSupport.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DownloadController.h"
#include "game/data/DownloadDefine.h"
#include "game/map/APIItemMapSupport.h"
#include "game/upgrades/TableUpgrade.h"

// These restaurants came with the game, and are brought up to date even if nothing was ever downloaded of them.
static bool IsBuiltIn(int restId) {
	return restId == 1 || restId == 4;
}

// --- updates ---

void AssetBundleGamePlay::GetDataFromFile(FileConfigures data) {
	ListBundleGamePlay = std::move(data);
	SetKeyUnlockRes1();
	OnGetBundleAutoUpdate();
}

void AssetBundleGamePlay::SetKeyUnlockRes1() {
	DataManager* manager = DataManager::Instance();
	if (manager && manager->GetDataRes(1)->GetUnlockState() == 0) {
		manager->GetDataRes(1)->SetUnlockState(1);
	}
}

void AssetBundleGamePlay::OnGetBundleAutoUpdate() {
	for (const auto& [key, file] : ListBundleGamePlay) {
		int downloaded = DownloadDefine::GetDownloadedVersion(key);
		if (downloaded == 0 && key != GetRestaurantBundleName(1) && key != GetRestaurantBundleName(4)) {
			continue;
		}
		if (DownloadDefine::GetFileVersion(key) < file.require_version) {
			(*ListBundleForceUpdate)[key] = file;
		} else if (downloaded < file.version) {
			ListBundleAutoUpdate[key] = file;
		}
	}
	UpdateInBackground();
}

void AssetBundleGamePlay::UpdateInBackground() {
	// The table is read more than once. Two downloads of the same archive would write over each other, so there is only one
	// at a time, and what else is old waits for the next start.
	static std::weak_ptr<FileConfigures> underWay;
	DownloadController* controller = DownloadController::Instance();
	if (!controller || !underWay.expired()) {
		return;
	}
	auto files = std::make_shared<FileConfigures>();
	for (const auto& [key, file] : ListBundleAutoUpdate) {
		if (DownloadDefine::GetDownloadedVersion(key) < file.version) {
			(*files)[key] = file;
		}
	}
	if (!files->empty()) {
		underWay = files; // it lives as long as its download
		controller->OnDownloadListFile(files, [asked = *files] { OnUpdated(asked); });
	}
}

void AssetBundleGamePlay::OnUpdated(const FileConfigures& files) {
	for (const auto& [key, file] : files) {
		TableUpgrade::ClearDataForRest(file.rest_id);
	}
	AssetBundleSupport::SetNeedReloadAllData();
	AssetBundleSupport::ReloadAllDataAfterDownloadInBG();
}

// --- what is there ---

std::string AssetBundleGamePlay::GetRestaurantBundleName(int restId) {
	return AssetBundleDefine::NAME_BUNDLE_RESTAURANT + std::to_string(restId);
}

std::string AssetBundleGamePlay::GetPathSaveRestaurant(int idRestaurant) {
	auto file = ListBundleGamePlay.find(GetRestaurantBundleName(idRestaurant));
	if (file == ListBundleGamePlay.end()) {
		return "";
	}
	std::string folder = Files::Join(file->second.save_path, Files::Stem(file->second.name_file));
	return Files::Inside(Files::Data(), folder).value_or("");
}

bool AssetBundleGamePlay::CheckEnoughFileGameplay(int idRest) {
	if (APIItemMapSupport::HasLocalResource(idRest) && GetAssetBundleGPVersion(idRest) == 0) {
		return true;
	}
	std::string folder = GetPathSaveRestaurant(idRest);
	return Files::FolderExists(folder) && Files::ListFiles(folder).size() >= NumFileGameplay;
}

bool AssetBundleGamePlay::CheckHasBundleGamePlay(int idRestaurant) {
	int version = GetAssetBundleGPVersion(idRestaurant);
	if (IsBuiltIn(idRestaurant) && ListBundleGamePlay.contains(GetRestaurantBundleName(idRestaurant))) {
		return version >= AssetBundleSupport::DEFAULT_VERSION;
	}
	return version != 0;
}

bool AssetBundleGamePlay::CheckHasBundleGeneral() {
	return DownloadDefine::GetDownloadedVersion(AssetBundleDefine::KEY_BUNDLE_GENERAL) >= AssetBundleSupport::DEFAULT_VERSION;
}

bool AssetBundleGamePlay::CheckHasBundleCustomer() {
	return DownloadDefine::GetDownloadedVersion(AssetBundleDefine::KEY_BUNDLE_CUSTOMER) >= AssetBundleSupport::DEFAULT_VERSION;
}

int AssetBundleGamePlay::GetAssetBundleGPVersion(int rest_id) {
	return DownloadDefine::GetDownloadedVersion(GetRestaurantBundleName(rest_id));
}

void AssetBundleGamePlay::ClearAllKeyDownRest() {
	for (int id : APIItemMapSupport::ListIdMap) {
		if (GetAssetBundleGPVersion(id) != 0) {
			DataManager::GetDataModel()->downloadKey->SetInt(GetRestaurantBundleName(id), 0);
		}
	}
}
