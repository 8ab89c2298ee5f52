#include "game/level/kitchen/components/ImageByLevelData.h"

#include "game/level/GameplayManager.h"
#include "game/level/testers/DebugGo.h"

#include <algorithm>

namespace Gameplay {
	std::string ImageByLevelData::GetImageName() const {
		int level = DebugGo::IsInstanced() ? DebugGo::Instance()->levelCheat : GameplayManager::CurrentLevel;
		auto found = std::ranges::find_if(items, [&](const ImageByLevelInfor& item) { return item.levelFrom <= level && level <= item.levelTo; });
		return found == items.end() || found->imageName.empty() ? items.at(0).imageName : found->imageName;
	}
}
