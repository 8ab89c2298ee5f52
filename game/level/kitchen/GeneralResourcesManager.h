#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistent.h"
#include "game/level/kitchen/FoodTimer.h"
#include "game/level/kitchen/TimerPackData.h"

#include <map>

namespace QuillBarrow {
	class AtlasHub;
}

// What every restaurant's level is made from: the templates of gauges, orders and the level's buttons. It also keeps the
// food gauges of the restaurant that is loaded.
class GeneralResourcesManager : public SingletonPersistent<GeneralResourcesManager> {
	COMPONENT(GeneralResourcesManager, SingletonPersistent<GeneralResourcesManager>)
public:
	// Loads the templates, once. Raises an error when one is missing.
	void Load();
	// The pictures of the level's menu: loads them when they aren't there, or frees them. Null when freed.
	std::shared_ptr<QuillBarrow::AtlasHub> LoadMenuAtlas(bool load);
	// The restaurant is unloaded.
	void Reset();

	// The invisible rectangle that takes the touches of a kitchen part.
	Node* GetTouchAreaGo() const { return touchAreaGo; }
	Node* CloneOrderFoodPanel(Node* parent);
	Vector3 OrderFoodPanelOriginScale;

	// --- food gauges (GeneralResourcesManager.Timers.cpp) ---
	// Reads where the gauges stand and makes them. Raises an error when the file is missing or wrong.
	bool BuildTimers(Node* restaurantRoot, bool fromResources);
	void UpdateTimersPosition();
	// Shows none before the level has started, unless forced.
	void ShowFoodTimer(const std::string& itemName, int index, FOOD_TIMER_TYPE type, float time, bool offWhenCompleted, float runAtPercent, bool forcePlayBeforeGameStart);
	void HideFoodTimer(const std::string& itemName, int index);
	void HideFoodTimerAll();
	// For conditions. An item without gauges is only in the state FOOD_TIMER_TYPE_COUNT, which means any.
	bool FoodTimerInState(const std::string& itemName, int index, FOOD_TIMER_TYPE state) const;
	// The item's times have changed: gauges that show go on with the new ones.
	void CheckAndReRunAllFoodTimers(const std::string& itemName);
	void ConvertToBoostTimeOrBackToNormal(const std::string& itemName, int index, float totalTime, bool offWhenCompleted);

private:
	void PlaceTimers(const std::vector<TimerPackData>& packs);

	bool loadedGeneral = false;
	Ref<Node> touchAreaGo;
	Ref<Node> timerBundleGo;
	Ref<Node> orderFoodPanelBundleGo;
	Ref<Node> uiCanvasBundleGo;
	std::shared_ptr<QuillBarrow::AtlasHub> menuHub;

	std::map<std::string, std::vector<std::unique_ptr<FoodTimer>>> foodTimers; // by item, then by part
	std::vector<TimerPackData> timerPackData_FoodTimer;

	// --- nothing calls these yet ---
public:
	void Load(Action<bool> onDone);
	// Places the gauges of some items. There is no other kind than food timers.
	void UpdateTimersPosition(const std::vector<TimerPackData>& packs, bool isFoodTimer);
	// For developers: each gauge, and the skeleton beside which it stands.
	std::string StatusAllTimersAndSpine() const;
};
