#include "game/level/LoadRestaurantManager.h"

#include "engine/drawing/Sprite.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/values/Strings.h"
#include "game/data/AssetBundleManager.h"
#include "game/data/AtlasHub.h"
#include "game/foundation/ExceptionMan.h"
#include "game/foundation/Utilities.Nodes.h"
#include "game/foundation/Utilities.Pictures.h"
#include "game/level/LevelFile.h"
#include "game/level/TovixUtilities.h"
#include "game/level/kitchen/GameplayHierachyManager.h"

namespace ExceptionMan = GlobalQuills::ExceptionMan;
namespace TovixUtilities = Gameplay::TovixUtilities;
using Gameplay::RestaurantItemComponentsContainer;
using QuillBarrow::AssetBundleManager;

static constexpr const char* ITEMS = "Items"; // the file with each item's record

Node* LoadRestaurantManager::LoadParts(int restaurant, bool fromResources, Gameplay::ItemContainers& items) {
	Node* root = QuillBarrow::Utilities::CreateRectTransformGo("Rectaurant " + std::to_string(restaurant),
		GameplayHierachyManager::Instance()->GetScreenScalerRectTransform());
	auto list = TovixUtilities::LoadVersionFileWithValidate(restaurant, fromResources, false);
	if (!root || !list) {
		return nullptr;
	}
	currentStuff = std::make_shared<Stuff>();
	currentStuff->versionFileList_s = std::move(list->items);
	currentStuff->atlasPath = TovixUtilities::GetRestaurantBundlePath(restaurant, "atlas" + std::to_string(restaurant), fromResources);
	stuffs[restaurant] = currentStuff;
	for (const ResourceFilesData& entry : currentStuff->versionFileList_s) {
		items[entry.uniqueItemName] = nullptr;
	}
	LoadParts_Graphic(restaurant, fromResources, items);
	for (const auto& [name, container] : items) {
		if (!container || !container->object_s) {
			throw ExceptionMan::GetException("Load graphic wrong!" + name);
		}
	}
	LoadParts_Data(restaurant, fromResources, items);
	return root;
}

// The restaurant's atlas, or a template with a skeleton.
static Object* LoadFromBundle(const ResourceFilesData& entry, int restaurant, bool fromResources) {
	const std::string& bundle = entry.IsAtlas() ? entry.atlasName : entry.GetSpineBundleName();
	const std::string& asset = entry.IsAtlas() ? entry.atlasName : entry.uniqueItemName;
	const std::string path = TovixUtilities::GetRestaurantBundlePath(restaurant, bundle, fromResources);
	AssetBundleManager::LoadError error;
	Object* graphic = nullptr;
	if (entry.IsAtlas()) { // LoadAsset would take an atlas without pictures for a text
		graphic = AssetBundleManager::Instance()->LoadSpriteAtlas(path, asset, error);
	} else {
		graphic = AssetBundleManager::Instance()->LoadAsset(path, asset, error);
	}
	if (!graphic) {
		throw Error("[Graphic] Item: " + entry.uniqueItemName + ". Failed Code: " + ToText(error) + ". File: " + asset);
	}
	return graphic;
}

void LoadRestaurantManager::LoadParts_Graphic(int restaurant, bool fromResources, Gameplay::ItemContainers& items) {
	for (const ResourceFilesData& entry : currentStuff->versionFileList_s) {
		Object* graphic = nullptr;
		if (entry.isImage) {
			graphic = LoadParts_Graphic_Image(entry.uniqueItemName, restaurant, fromResources);
		} else {
			graphic = LoadFromBundle(entry, restaurant, fromResources);
		}
		items[entry.uniqueItemName] = std::make_shared<RestaurantItemComponentsContainer>(graphic);

		auto* atlas = dynamic_cast<Atlas*>(graphic);
		const std::string name = Strings::ToLower(entry.atlasName);
		if (atlas && !currentStuff->atlas && Strings::Contains(name, "atlas")) {
			currentStuff->atlas = std::make_shared<QuillBarrow::AtlasHub>(atlas);
		}
		if (atlas && !currentStuff->upgradeAtlas && Strings::Contains(name, "upgrade")) {
			currentStuff->upgradeAtlas = std::make_shared<QuillBarrow::AtlasHub>(atlas);
		}
	}
}

Sprite* LoadRestaurantManager::LoadParts_Graphic_Image(const std::string& itemName, int restaurant, bool fromResources) {
	std::string path = TovixUtilities::GetRestaurantBundlePath(restaurant, TovixUtilities::GetSubfixedName(itemName), fromResources);
	std::string file = fromResources ? Files::Resource(path, Files::Kind::Picture) : path + TovixUtilities::IMAGE_EXTENSION;
	Texture* texture = file.empty() ? nullptr : QuillBarrow::Utilities::FileToTexture2D(file);
	if (!texture) {
		throw ExceptionMan::GetException("Graphics - Load texture fail! " + path);
	}
	return QuillBarrow::Utilities::Texture2DToSprite(texture);
}

void LoadRestaurantManager::LoadParts_Data(int restaurant, bool fromResources, Gameplay::ItemContainers& items) {
	const LevelFile file = LevelFile::Of(restaurant, ITEMS, fromResources);
	const std::string path = file.GetPath();
	const std::vector<ItemComponent> records = file.Read<ItemsFile>("Not found file: " + path).items;
	ItemsFilepath = path;
	const std::vector<ResourceFilesData>& list = currentStuff->versionFileList_s;
	if (records.size() != list.size()) {
		throw ExceptionMan::GetException("Not equal items packed", "Restaurant file: " + std::to_string(list.size()),
			"Items file: " + std::to_string(records.size()));
	}
	// Each record belongs to the item at the same place of the list.
	for (size_t i = 0; i < list.size(); i++) {
		const std::string& name = list[i].uniqueItemName;
		std::optional<ComponentData> data = Json::Read<ComponentData>(records[i].data, path);
		if (!data || !ComponentData::Validate(*data)) {
			throw ExceptionMan::GetException_File(ItemsFilepath, "Load DATA failed when validate item: " + name);
		}
		items[name]->SetData(*data);
	}
}

// --- nothing calls these yet ---

std::string LoadRestaurantManager::GetFilepath(int restaurant, const std::string& name, bool isBundle, bool fromResources) {
	return isBundle ? TovixUtilities::GetRestaurantBundlePath(restaurant, name, fromResources) : LevelFile::Of(restaurant, ITEMS, fromResources).GetPath();
}
