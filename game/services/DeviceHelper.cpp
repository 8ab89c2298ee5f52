#include "game/services/DeviceHelper.h"

#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "game/data/AssetBundleSupport.h"

bool DeviceHelper::IsLowDeviceRam() {
	return Device::GetMemory() / 1024.f <= 2;
}

// --- nothing calls these yet ---

int DeviceHelper::GetBuildCode() {
	Log::Info("versionCode:" + std::to_string(AssetBundleSupport::Build_Version));
	return 0;
}
