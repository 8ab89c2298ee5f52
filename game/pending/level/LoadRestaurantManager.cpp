/*
 * Answers requests to load a restaurant's parts, graphics and data. The entry points start no
 * work, the lookups return null, false or empty strings, and no method calls another. Two getters
 * hand out references to static maps, which are the only state kept in this code.
 */
#include "engine/core/Node.h"
#include "game/level/LoadRestaurantManager.h"

// Not there yet.
REGISTER(LoadRestaurantManager)

void LoadRestaurantManager::LoadGameplay(int, int, int, Action<float>, Action<>, bool, bool, const Gameplay::GameplayDataRow*, bool) {}
void LoadRestaurantManager::LoadGameplayEndless(int, Action<float>, Action<>, bool) {}
Routine LoadRestaurantManager::LoadRestaurant_CRT(int, bool, Action<float>) { co_return; }
// The containers are left exactly as the caller passed them, and the node returned is null.
Node* LoadRestaurantManager::LoadParts(int, bool, Gameplay::ItemContainers&) { return {}; }
void LoadRestaurantManager::LoadParts_Graphic(int, bool, Gameplay::ItemContainers&) {}
Sprite* LoadRestaurantManager::LoadParts_Graphic_Image(const std::string&, int, bool) { return {}; }
void LoadRestaurantManager::LoadParts_Data(int, bool, Gameplay::ItemContainers&) {}
bool LoadRestaurantManager::LoadResourceFromLocal(int) { return {}; }
bool LoadRestaurantManager::LoadResourceFromLocal_General() { return {}; }
bool LoadRestaurantManager::LoadResourceFromLocal_Customer() { return {}; }
std::string LoadRestaurantManager::GetFilepath(int, const std::string&, bool, bool) { return {}; }
const ResourceFilesData* LoadRestaurantManager::GetResourceFilesData(int, const std::string&) const { return {}; }
// This and the two tests below all return false for the same graphic, so code that picks a loader
// by kind must have a branch for none of them.
bool LoadRestaurantManager::GraphicIsAtlas(int, const std::string&) const { return {}; }
bool LoadRestaurantManager::GraphicIsSpine(int, const std::string&) const { return {}; }
bool LoadRestaurantManager::GraphicIsImage(int, const std::string&) const { return {}; }
std::string LoadRestaurantManager::AtlasSpriteName(int, const std::string&) const { return {}; }
Sprite* LoadRestaurantManager::GetAtlasSprite(int, const std::string&) const { return {}; }
void LoadRestaurantManager::UpgradeItem(int, const std::string&) {}
Node* LoadRestaurantManager::GetMenuBundleGo() { return {}; }
// A non-const reference to one static map, shared by all ids. An entry that a caller adds for id 1
// is also seen for id 2, and it stays until it is erased, since ClearStuffCache and Dispose do not
// touch it.
std::map<std::string, Ref<Sprite>>& LoadRestaurantManager::GetBubbleSprites(int) { static std::map<std::string, Ref<Sprite>> none; return none; }
std::map<std::string, Ref<Node>>& LoadRestaurantManager::GetGameplaySupportObject(int) { static std::map<std::string, Ref<Node>> none; return none; }
// A null shared_ptr, which owns nothing.
std::shared_ptr<QuillBarrow::AtlasHub> LoadRestaurantManager::UpgradeSprites_Load(int) { return {}; }
void LoadRestaurantManager::CheckAndUnloadPreviousRest(bool) {}
void LoadRestaurantManager::ClearStuffCache(int) {}
void LoadRestaurantManager::Dispose(int) {}
