#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistent.h"

#include <memory>

namespace QuillBarrow {
	class AtlasHub;
}

struct GameplayDataRow;

// Loads a restaurant for a level, and keeps it for the next one.
class LoadRestaurantManager : public SingletonPersistent<LoadRestaurantManager> {
	COMPONENT(LoadRestaurantManager, SingletonPersistent<LoadRestaurantManager>)
public:
	// Builds a level; 0 for level or stage means an endless one. Tells the progress from 0 to 100. The row replaces the
	// stage's own. Unless it loads the scene and shows no goal, whoever asked starts the level.
	virtual void LoadGameplay(int rest, int level, int stage, Action<float> processCallback, Action<> onFinish, bool debubMode = false,
		bool loadScene = true, const GameplayDataRow* customGamePlayDataRow = nullptr, bool isShowGoal = false);
	// Frees a restaurant that is loaded but no longer the current one; with force the current one too.
	void CheckAndUnloadPreviousRest(bool force);
	void ClearStuffCache(int restId);
	// The pictures of everything that can be upgraded there. Null when they can't be loaded.
	std::shared_ptr<QuillBarrow::AtlasHub> UpgradeSprites_Load(int restaurant);
};
