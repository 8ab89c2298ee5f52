#include "game/data/DownloadDefine.h"

#include "game/data/AssetBundleSupport.h"
#include "game/data/DataManager.h"

int DownloadDefine::GetDownloadedVersion(const std::string& nameKey) {
	DataModel* data = DataManager::GetDataModel();
	return data ? data->downloadKey->GetInt(nameKey) : 0;
}

int DownloadDefine::GetFileVersion(const std::string& nameKey) {
	int version = GetDownloadedVersion(nameKey);
	return version == 0 ? AssetBundleSupport::DEFAULT_VERSION : version;
}
