#include "game/level/LoadRestaurantManager.h"

#include "engine/core/Node.h"
#include "engine/drawing/Sprite.h"
#include "game/data/AssetBundleManager.h"
#include "game/data/AtlasHub.h"
#include "game/foundation/ExceptionMan.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/TovixUtilities.h"
#include "game/level/kitchen/RestaurantController.h"
#include "game/level/testers/DebugGo.h"

#include <algorithm>

namespace ExceptionMan = GlobalQuills::ExceptionMan;
namespace TovixUtilities = Gameplay::TovixUtilities;
using Gameplay::ConfigsManager;
using Gameplay::GameplayManager;
using QuillBarrow::AssetBundleManager;
using QuillBarrow::AtlasHub;

const ResourceFilesData* LoadRestaurantManager::GetResourceFilesData(int, const std::string& name) const {
	const std::vector<ResourceFilesData>& list = currentStuff->versionFileList_s;
	auto found = std::find_if(list.begin(), list.end(), [&](const ResourceFilesData& entry) { return entry.uniqueItemName == name; });
	return found == list.end() ? nullptr : &*found;
}

std::string LoadRestaurantManager::AtlasSpriteName(int restaurant, const std::string& name) const {
	const ResourceFilesData* entry = GetResourceFilesData(restaurant, name);
	std::string sprite = entry && !entry->atlasSpriteName.empty() ? entry->atlasSpriteName : name;
	return entry && entry->upgradesNumber > 1 ? sprite + TovixUtilities::GetSubfix(name, true) : sprite;
}

Sprite* LoadRestaurantManager::GetAtlasSprite(int, const std::string& spriteName) const {
	Sprite* sprite = currentStuff->atlas ? currentStuff->atlas->GetSprite(spriteName) : nullptr;
	if (!sprite && currentStuff->upgradeAtlas) {
		sprite = currentStuff->upgradeAtlas->GetSprite(spriteName);
	}
	if (!sprite && Gameplay::DebugGo::IsInstanced() && Gameplay::DebugGo::Instance()->logLoadSprite) {
		Log::Info("Null sprite: " + spriteName);
	}
	return sprite;
}

void LoadRestaurantManager::UpgradeItem(int rest, const std::string& itemName) {
	const ResourceFilesData* entry = GetResourceFilesData(rest, itemName);
	Gameplay::RestaurantController* kitchen = Gameplay::RestaurantController::Instance();
	if (!entry || !kitchen) {
		return;
	}
	if (!entry->isImage) {
		kitchen->UpdateUpgrade(itemName, entry->IsAtlas(), entry->upgradesNumber > 1);
	} else if (entry->upgradesNumber < 2) {
		kitchen->UpdateUpgrade(itemName, nullptr);
	} else {
		kitchen->UpdateUpgrade(itemName, LoadParts_Graphic_Image(itemName, rest, !LoadResourceFromLocal(GameplayManager::CurrentRestaurant)));
	}
}

Node* LoadRestaurantManager::GetMenuBundleGo() {
	AssetBundleManager::LoadError error;
	return AssetBundleManager::Instance()->LoadGameObject(currentStuff->atlasPath, "MenuEmpty", error);
}

// What a dish looks like in an order: its upgraded ingredients may show.
static std::string GetBubbleName(const GameplayConfig& config, const std::string& dish, const std::string& configPath) {
	auto ingredients = std::find_if(config.serveItemIngredients.begin(), config.serveItemIngredients.end(),
		[&](const ServeItemIngredients& entry) { return entry.serveItemName == dish; });
	if (ingredients == config.serveItemIngredients.end()) {
		throw ExceptionMan::GetException_File(configPath, "not found in CurrentServeItemIngredients list: " + dish);
	}
	std::string name = TovixUtilities::GetSubfixedName(dish, ingredients->upgradeNames);
	auto replaced = std::find_if(config.replacedBubbleNames.begin(), config.replacedBubbleNames.end(),
		[&](const ReplacedBubbleName& entry) { return entry.finalBubbleName == name; });
	return replaced == config.replacedBubbleNames.end() ? name : replaced->replacedName;
}

std::map<std::string, Ref<Sprite>> LoadRestaurantManager::GetBubbleSprites(int restaurant) const {
	std::map<std::string, Ref<Sprite>> sprites;
	const GameplayConfig& config = ConfigsManager::Instance()->GetRestConfig(restaurant);
	std::string configPath = ConfigsManager::Instance()->GetFilepath(restaurant);
	for (const MenuDataItem& item : config.menuDataStructure.items) {
		for (const std::string& dish : item.serveNames) {
			if (Sprite* sprite = GetAtlasSprite(restaurant, GetBubbleName(config, dish, configPath))) {
				sprites[dish] = sprite;
			}
		}
	}
	for (const AtlasNameWithUpradeItemForSubfix& extra : config.bubbleAdditionSprites) {
		std::string name = extra.upgradeItemName.empty() ? extra.atlasName : TovixUtilities::GetSubfixedName(extra.atlasName, extra.upgradeItemName);
		Sprite* sprite = sprites.contains(extra.atlasName) ? nullptr : GetAtlasSprite(restaurant, name);
		if (sprite) {
			sprites[extra.atlasName] = sprite;
		}
	}
	return sprites;
}

std::map<std::string, Ref<Node>> LoadRestaurantManager::GetGameplaySupportObject(int rest) const {
	std::map<std::string, Ref<Node>> objects;
	for (const MenuDataItem& item : ConfigsManager::Instance()->GetRestConfig(rest).menuDataStructure.items) {
		for (const std::string& dish : item.serveNames) {
			AssetBundleManager::LoadError error;
			Object* asset = AssetBundleManager::Instance()->LoadAsset(currentStuff->atlasPath, dish, error);
			if (!asset) {
				throw ExceptionMan::GetException("GetGameplaySupportObject", "Not found object in bundle!", dish, ToText(error));
			}
			objects[dish] = dynamic_cast<Node*>(asset);
		}
	}
	return objects;
}

std::shared_ptr<AtlasHub> LoadRestaurantManager::UpgradeSprites_Load(int restaurant) {
	auto loaded = stuffs.find(restaurant);
	if (loaded != stuffs.end() && loaded->second->upgradeAtlas) {
		return loaded->second->upgradeAtlas;
	}
	std::string name = "upgrade" + std::to_string(restaurant);
	std::string path = TovixUtilities::GetRestaurantBundlePath(restaurant, name, !LoadResourceFromLocal(restaurant));
	AssetBundleManager::LoadError error;
	Atlas* atlas = AssetBundleManager::Instance()->LoadSpriteAtlas(path, name, error);
	if (!atlas) {
		throw ExceptionMan::GetException_Bundle(path, name, "UpgradeSprites_Load failed", ToText(error));
	}
	auto hub = std::make_shared<AtlasHub>(atlas);
	if (loaded != stuffs.end()) {
		loaded->second->upgradeAtlas = hub;
	}
	return hub;
}
