#pragma once

#include "engine/core/OfRun.h"
#include "game/foundation/SingletonPersistent.h"

#include <map>

class Bundle;
class SkeletonAsset;
class Sprite;

// Reads the pictures and skeletons that UILoaders show.
class ListUILoader : public SingletonPersistent<ListUILoader> {
public:
	static inline OfRun<std::map<std::string, Ref<Sprite>>> ListSpriteMap;
	static inline OfRun<std::map<std::string, Ref<SkeletonAsset>>> ListSpineMap;

	// For a scene to call. The tables are filled some frames later.
	void OnLoadSpriteMap();

private:
	Routine Load();

	Ref<Bundle> assetBundleUI;

	COMPONENT(ListUILoader, SingletonPersistent<ListUILoader>)
	OPERATIONS(OnLoadSpriteMap)
};
