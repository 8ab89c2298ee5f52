/*
 * Opens a bundle inside the Android package and fills two shared tables, sprites and skeletons, by
 * name. The work runs as a routine, so the tables aren't ready when OnLoadSpriteMap returns.
 */
#include "game/spare/ListUILoader.h"

#include "engine/drawing/Sprite.h"
#include "engine/scene/Bundle.h"
#include "engine/storage/Files.h"

REGISTER(ListUILoader)

// Stops at the first name that is there already.
template <class Table, class Things>
static void AddAll(Table& table, const Things& things) {
	for (auto* thing : things) {
		if (!table.try_emplace(thing->name, thing).second) {
			return;
		}
	}
}

// Joins the sprites of all atlases into one list, atlas by atlas, so that AddAll can take them
// like the skeletons.
static std::vector<Sprite*> LoadSprites(Bundle& bundle) {
	std::vector<Sprite*> sprites;
	for (Atlas* atlas : bundle.LoadAll<Atlas>()) {
		for (const std::string& name : atlas->GetNames()) {
			sprites.push_back(atlas->Find(name));
		}
	}
	return sprites;
}

void ListUILoader::OnLoadSpriteMap() {
	StartRoutine(Load());
}

Routine ListUILoader::Load() {
	std::string path = "jar:file://" + Files::Content() + "!/assets/uibuttonmap.android";
	co_await EndOfFrame();
	co_await Bundle::Turn();
	Bundle* bundle = Bundle::Open(path);
	// The tables haven't been touched yet, so a failed opening leaves them as they were.
	if (!bundle) {
		Log::Error("load fail it can't be opened assetPath " + path);
		co_return;
	}
	assetBundleUI = bundle;
	ListSpriteMap.clear();
	AddAll(ListSpriteMap, LoadSprites(*bundle));
	AddAll(ListSpineMap, bundle->LoadAll<SkeletonAsset>());
}
