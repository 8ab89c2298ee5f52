#include "game/level/LevelFile.h"

#include "game/level/GameplayManager.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/TovixUtilities.h"

namespace TovixUtilities = Gameplay::TovixUtilities;

LevelFile LevelFile::Of(int restaurant, const std::string& name) {
	const int id = restaurant < 1 ? Gameplay::GameplayManager::CurrentRestaurant : restaurant;
	return Of(id, name, !LoadRestaurantManager::LoadResourceFromLocal(id));
}

LevelFile LevelFile::Of(int restaurant, const std::string& name, bool isBuiltIn) {
	return {TovixUtilities::GetRestaurantFolderPath(restaurant, true, isBuiltIn) + name, isBuiltIn};
}

LevelFile LevelFile::OfAllRestaurants(const std::string& name) {
	const bool isBuiltIn = !LoadRestaurantManager::LoadResourceFromLocal_General();
	return {TovixUtilities::GetGeneralFolderPath(true, isBuiltIn) + name, isBuiltIn};
}

std::string LevelFile::GetFullName() const {
	return name + TovixUtilities::DATA_EXTENSION;
}

std::optional<std::string> LevelFile::ReadText() const {
	return TovixUtilities::ReadDataFile(GetPath(), isBuiltIn);
}
