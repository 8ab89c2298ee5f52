#include "game/data/InstalledVersions.h"

#include "game/data/AssetBundleSupport.h"
#include "game/data/DataManager.h"

int InstalledVersions::GetDownloadedVersion(const std::string& nameKey) {
	DataModel* data = DataManager::GetDataModel();
	return data ? data->downloadKey->GetInt(nameKey) : 0;
}

int InstalledVersions::GetFileVersion(const std::string& nameKey) {
	int version = GetDownloadedVersion(nameKey);
	return version == 0 ? AssetBundleSupport::DEFAULT_VERSION : version;
}

void InstalledVersions::SetKeyDownloadFile(const std::string& keyName, int version) {
	Log::Info("SetKeyDownloadFile " + keyName);
	if (DataModel* data = DataManager::GetDataModel()) {
		data->downloadKey->SetInt(keyName, version);
	}
}
