#include "game/services/UpdateVersionController.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/values/Strings.h"
#include "game/data/AssetBundleDefine.h"
#include "game/data/EncryptUtils.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/InstalledVersions.h"
#include "game/foundation/GameVersion.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

#include <charconv>

static std::vector<int> ReadVersion(std::string_view version) {
	std::vector<int> numbers;
	for (const std::string& part : Strings::Split(version, ".")) {
		std::string digits = Strings::Trim(part);
		int number = 0;
		auto [end, problem] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
		if (problem != std::errc() || end != digits.data() + digits.size()) {
			throw Error("\"" + std::string(version) + "\" is no version: \"" + part + "\" isn't a number");
		}
		numbers.push_back(number);
	}
	return numbers;
}

bool UpdateVersionController::compareString(std::string_view oldVersion, std::string_view newVersion) {
	return ReadVersion(oldVersion) < ReadVersion(newVersion);
}

void UpdateVersionController::ParseVersionConfigure() {
	const std::string path = Files::Join(Files::Join(Files::Data(), AssetBundleDefine::KEY_GAME_CONFIGURE), AssetBundleDefine::FILE_VERSION_CONFIGURE);
	if (InstalledVersions::GetDownloadedVersion(AssetBundleDefine::KEY_GAME_CONFIGURE) == 0 || !Files::Exists(path)) {
		return; // nobody offers one
	}
	std::optional<UpdateVersionConfigure> file;
	Guard(path, [&] { file = Json::Read<UpdateVersionConfigure>(EncryptUtils::DecryptStringDefault(Files::ReadText(path)), path); });
	// A damaged file asks nobody to update: the game is never older than 1.0.
	UpdateConfigure = file.value_or(UpdateVersionConfigure{"1.0", "Please update new version.", "YES"});
}

bool UpdateVersionController::NeedUpdateVersion() {
	if (!GameUtils::InSceneDownloadData()) {
		return false;
	}
	ParseVersionConfigure();
	bool isOld = false;
	Guard("the newest version", [&] { isOld = compareString(GAME_VERSION, UpdateConfigure.version); });
	if (isOld) {
		PopupManager::OpenPopupWindows(UIConstants::UIPopupNewVersion);
	}
	return isOld;
}
