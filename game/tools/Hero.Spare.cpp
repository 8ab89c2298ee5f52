#include "game/level/testers/Hero.h"

#include "engine/storage/Files.h"
#include "engine/values/Strings.h"
#include "game/foundation/toolkit/Utilities.Dates.h"

#include <algorithm>
#include <filesystem>

namespace Utilities = QuillBarrow::Utilities;

namespace Gameplay {
	void Hero::DeleteEmptyFolders() {
		const std::string home = std::filesystem::current_path().string();
		const std::string list = home + "/EditorData/EmptyFolders.txt";
		if (Utilities::WasPrefToday("DeletedEmptyFolders") || !Files::Exists(list)) {
			return;
		}
		for (std::string line : Strings::Split(Files::ReadText(list), "\n")) {
			std::ranges::replace(line, '\\', '/');
			std::string name = Strings::Trim(line);
			name.erase(0, name.find_first_not_of('/'));
			// Nothing outside of the working folder, and not that one itself.
			std::optional<std::string> folder = Files::Inside(home, name);
			if (folder && *folder != home && Files::FolderExists(*folder) && Files::ListAllFiles(*folder).empty()) {
				Files::DeleteFolder(*folder);
			}
		}
	}
}
