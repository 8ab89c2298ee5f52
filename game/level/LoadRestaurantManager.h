#pragma once

#include "engine/core/Action.h"
#include "engine/core/OfRun.h"
#include "game/foundation/SingletonPersistent.h"
#include "game/level/kitchen/ResourceFilesData.h"
#include "game/level/kitchen/RestaurantItemComponentsContainer.h"

#include <map>
#include <memory>

class Sprite;

namespace QuillBarrow {
	class AtlasHub;
}

namespace Gameplay {
	struct GameplayDataRow;
}

// Loads a restaurant for a level, and keeps it for the next one. It also finds the pictures of the restaurant that was
// loaded last.
class LoadRestaurantManager : public SingletonPersistent<LoadRestaurantManager> {
public:
	// What is kept of a loaded restaurant.
	struct Stuff {
		std::vector<ResourceFilesData> versionFileList_s; // its kitchen, in the order in which it is built
		std::shared_ptr<QuillBarrow::AtlasHub> atlas;
		std::shared_ptr<QuillBarrow::AtlasHub> upgradeAtlas;
		std::string atlasPath; // of the bundle that also has its dishes
	};

	// --- a level begins ---
	// Builds a level that the caller starts once it is ready; 0 for level or stage means an endless one. The row replaces the stage's
	// own. Tells the progress from 0 to 100.
	void PrepareLevel(int rest, int level, int stage, const Gameplay::GameplayDataRow* row, Action<> onReady, const Action<float>& progress = {});
	// The same, and starts it: but not an endless one, nor without loadScene or with isShowGoal.
	virtual void LoadGameplay(int rest, int level, int stage, Action<float> processCallback, Action<> onFinish, bool debubMode = false,
		bool loadScene = true, const Gameplay::GameplayDataRow* customGamePlayDataRow = nullptr, bool isShowGoal = false);
	// For developers' scenes: the weekly event comes by LevelEntrance.
	void LoadGameplayEndless(int rest, Action<float> processCallback, Action<> onFinish, bool loadScene);
	// The step with which an endless level begins.
	static int GetFirstStep();
	// The restaurant can't be played; the log says why. Nothing of it is left, and nobody gets onFinish.
	static inline Listeners<> onFailed;
	// Gives up the restaurant that is being loaded, or has just been, and raises onFailed.
	void FailLoading();

	// --- loading ---
	// Everything of a restaurant, step by step. Tells the progress up to 100; raises an error when something is missing.
	void LoadRestaurant(int restaurant, bool fromResources, const Action<float>& progress);
	// The restaurant's root object and all items, which are built later. Empty when there is no place for them.
	Node* LoadParts(int restaurant, bool fromResources, Gameplay::ItemContainers& items);
	void LoadParts_Graphic(int restaurant, bool fromResources, Gameplay::ItemContainers& items);
	Sprite* LoadParts_Graphic_Image(const std::string& itemName, int restaurant, bool fromResources);
	void LoadParts_Data(int restaurant, bool fromResources, Gameplay::ItemContainers& items);
	static bool IsLoadedRestaurant(int rest) { return stuffs.contains(rest); }
	// The downloaded content is in use, not what came with the game.
	static bool LoadResourceFromLocal(int rest);
	static bool LoadResourceFromLocal_General();
	static bool LoadResourceFromLocal_Customer();

	// --- pictures ---
	// Null when the kitchen has no such item.
	const ResourceFilesData* GetResourceFilesData(int rest, const std::string& name) const;
	// The name of an item's picture at its present upgrade.
	std::string AtlasSpriteName(int restaurant, const std::string& name) const;
	// Null when there is none.
	Sprite* GetAtlasSprite(int rest, const std::string& spriteName) const;
	// Gives a kitchen item its new look.
	void UpgradeItem(int rest, const std::string& itemName);
	// The template of the recipes. Null when there is none.
	Node* GetMenuBundleGo();
	// What the dishes look like in orders, and their templates, by dish.
	std::map<std::string, Ref<Sprite>> GetBubbleSprites(int restaurant) const;
	std::map<std::string, Ref<Node>> GetGameplaySupportObject(int rest) const;
	// The pictures of everything that can be upgraded there. Null when they can't be loaded.
	std::shared_ptr<QuillBarrow::AtlasHub> UpgradeSprites_Load(int restaurant);
	// The map's common pictures.
	std::shared_ptr<QuillBarrow::AtlasHub> MapCommonAtlas;

	// --- unloading ---
	// Frees a restaurant that is loaded but no longer the current one; with force the current one too.
	void CheckAndUnloadPreviousRest(bool force);
	void ClearStuffCache(int restId);
	void Dispose(int rest);

	// The path of the last file "Items" that was read, for messages.
	static inline OfRun<std::string> ItemsFilepath;

protected:
	void OnUpdate() override;
	void OnDestroy() override;

private:
	void LoadMapCommonAtlas();
	// Behind the kitchen's counter.
	static Node* MakeCustomersLayer(Node* root);

	static inline OfRun<std::map<int, std::shared_ptr<Stuff>>> stuffs; // by restaurant
	std::shared_ptr<Stuff> currentStuff;

	// In developers' scenes these decide whether downloaded files are used, or those that came with the game.
	bool _LoadResourceFromLocal = true;
	bool _LoadResourceFromLocal_General = true;
	bool _LoadResourceFromLocal_Customer = true;
	float delayLoadingNewAndStartGame = 0.5f;         // seconds
	float simulateTimeWhenRestAlreadyLoaded = 1.5f; // seconds

	COMPONENT(LoadRestaurantManager, SingletonPersistent<LoadRestaurantManager>, _LoadResourceFromLocal, _LoadResourceFromLocal_General,
		_LoadResourceFromLocal_Customer, delayLoadingNewAndStartGame, simulateTimeWhenRestAlreadyLoaded)

	// --- nothing calls these yet ---
public:
	// The path of a bundle or, without isBundle, of the file "Items".
	static std::string GetFilepath(int restaurant, const std::string& name, bool isBundle, bool fromResources);
	// LoadRestaurant for a routine; -1 when it fails.
	Routine LoadRestaurant_CRT(int restaurant, bool fromResources, Action<float> done);
	// What a kitchen item is drawn from. All are false when the kitchen has no such item.
	bool GraphicIsAtlas(int rest, const std::string& name) const;
	bool GraphicIsSpine(int rest, const std::string& name) const;
	bool GraphicIsImage(int rest, const std::string& name) const;
};
