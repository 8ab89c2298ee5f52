#include "game/data/DownloadPaths.h"

#include "engine/storage/Files.h"
#include "engine/values/Strings.h"

#include <algorithm>

// What the engine keeps in the same folder, the player's progress above all: no download may touch it.
static bool BelongsToGame(const std::string& path) {
	std::string name = path.substr(Files::Data().size() + 1);
	return std::any_of(std::begin(DownloadPaths::OWN_FILES), std::end(DownloadPaths::OWN_FILES), [&](const char* own) { return name.starts_with(own); });
}

std::optional<std::string> DownloadPaths::GetPathBelowData(const std::string& path) {
	std::optional<std::string> result = Files::Inside(Files::Data(), path);
	return result && *result != Files::Data() && !BelongsToGame(*result) ? result : std::nullopt;
}

std::optional<std::string> DownloadPaths::GetPath(const FileConfigure& file) {
	if (file.name_file.empty() || file.save_path.starts_with('/') || Files::Name(file.name_file) != file.name_file) {
		return {};
	}
	return GetPathBelowData(Files::Join(file.save_path, file.name_file));
}

std::optional<std::string> DownloadPaths::GetOwnArchive(const FileConfigure& file) {
	if (Strings::Contains(file.path_download, "://")) {
		return {};
	}
	std::optional<std::string> path = Files::Inside(Files::Join(Files::Content(), "downloads"), file.path_download);
	return path && Files::Exists(*path) ? path : std::nullopt;
}
