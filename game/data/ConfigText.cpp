#include "game/data/ConfigText.h"

#include "engine/storage/Files.h"
#include "engine/values/Strings.h"
#include "game/data/EncryptUtils.h"
#include "game/data/GameConfigManager.h"

static ConfigText Open(const std::string& path) {
	return {EncryptUtils::DecryptStringDefault(Files::ReadText(path)), path};
}

ConfigText ConfigText::Find(const std::string& folder, const std::string& fileName) {
	std::string path = Files::Join(folder, fileName);
	if (Files::Exists(path)) {
		ConfigText downloaded = Open(path);
		if (Strings::Trim(downloaded.text).empty()) {
			throw Error(path + " is empty"); // it was cut off; the game would go on without the table
		}
		return downloaded;
	}
	ConfigText local = FindLocal(fileName);
	if (local.source.empty()) {
		throw Error("The game has no table \"" + fileName + "\"");
	}
	return local;
}

ConfigText ConfigText::FindLocal(const std::string& fileName) {
	return FindLocal(GameConfigManager::GetFileConfigFolderPath(), fileName);
}

ConfigText ConfigText::FindLocal(const std::string& folder, const std::string& fileName) {
	std::string path = Files::Resource(Files::Join(folder, Files::Stem(fileName)));
	if (path.empty()) {
		// The old economy only has the tables that differ from the new one's.
		path = Files::Resource(Files::Join(NEW_ECONOMY, Files::Stem(fileName)));
	}
	return path.empty() ? ConfigText() : Open(path);
}
