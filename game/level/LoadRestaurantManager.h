#pragma once

#include "game/foundation/SingletonPersistent.h"

#include <memory>

namespace QuillBarrow {
	class AtlasHub;
}

// Loads a restaurant for a level, and keeps it for the next one.
class LoadRestaurantManager : public SingletonPersistent<LoadRestaurantManager> {
	COMPONENT(LoadRestaurantManager, SingletonPersistent<LoadRestaurantManager>)
public:
	// Frees a restaurant that is loaded but no longer the current one; with force the current one too.
	void CheckAndUnloadPreviousRest(bool force);
	void ClearStuffCache(int restId);
	// The pictures of everything that can be upgraded there. Null when they can't be loaded.
	std::shared_ptr<QuillBarrow::AtlasHub> UpgradeSprites_Load(int restaurant);
};
