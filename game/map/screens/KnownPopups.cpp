#include "game/map/screens/KnownPopups.h"

#include "engine/storage/Files.h"
#include "game/data/AssetBundleLoader.h"
#include "game/data/AssetBundleSupport.h"

bool KnownPopups::Contains(const std::string& popupName) {
	AssetBundleLoader* loader = AssetBundleLoader::Instance();
	return AssetBundleSupport::GetAssetModelUI(Files::Name(popupName)) || (loader && loader->LoadUIBundleRuntime(popupName));
}
