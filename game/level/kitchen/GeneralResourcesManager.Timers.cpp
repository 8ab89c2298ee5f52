#include "game/level/kitchen/GeneralResourcesManager.h"

#include "engine/core/Node.h"
#include "engine/values/Format.h"
#include "game/foundation/Utilities.Nodes.h"
#include "game/level/GameplayManager.h"
#include "game/level/LevelFile.h"
#include "game/level/TovixUtilities.h"
#include "game/level/kitchen/GameplayHierachyManager.h"
#include "game/level/kitchen/RestaurantController.h"

#include <algorithm>

using Gameplay::GameplayManager;
using Gameplay::RestaurantController;
namespace TovixUtilities = Gameplay::TovixUtilities;
namespace Utilities = QuillBarrow::Utilities;

namespace {
	using FoodTimers = std::map<std::string, std::vector<std::unique_ptr<FoodTimer>>>;

	// Null when the item has none for that part.
	FoodTimer* Find(const FoodTimers& timers, const std::string& itemName, int index) {
		auto found = timers.find(itemName);
		bool exists = found != timers.end() && index >= 0 && size_t(index) < found->second.size();
		return exists ? found->second[index].get() : nullptr;
	}

	std::vector<TimerPackData> ReadPacks(bool fromResources) {
		const LevelFile file = LevelFile::Of(GameplayManager::CurrentRestaurant, TovixUtilities::TIMER_FILENAME, fromResources);
		std::optional<std::string> text = file.ReadText();
		if (!text) {
			throw Error("BuildTimers - File not found (r): " + file.GetPath());
		}
		std::string error;
		auto packs = Utilities::SafeJsonDeserializeObject<TimerPackDataList>(*text, [&error](const std::string& failure) { error = failure; });
		if (!packs || packs->list.empty()) {
			throw Error(error + ", path: " + file.GetPath());
		}
		return std::move(packs->list);
	}
}

bool GeneralResourcesManager::BuildTimers(Node* restaurantRoot, bool fromResources) {
	timerPackData_FoodTimer = ReadPacks(fromResources);
	Node* father = Utilities::CreateRectTransformGo(TovixUtilities::GO_NAME_TIMERS_FATHER, restaurantRoot);
	father->SetAsLast();
	for (const TimerPackData& pack : timerPackData_FoodTimer) {
		Node* group = Utilities::CreateRectTransformGo(pack.name, father);
		for (const QuillBarrow::RectTransformData& rect : pack.rects) {
			Node* go = timerBundleGo->Clone(group);
			rect.ApplyToGo(go);
			foodTimers[pack.name].push_back(std::make_unique<FoodTimer>(go));
		}
	}
	UpdateTimersPosition();
	return true;
}

void GeneralResourcesManager::UpdateTimersPosition() {
	PlaceTimers(timerPackData_FoodTimer);
}

void GeneralResourcesManager::PlaceTimers(const std::vector<TimerPackData>& packs) {
	RestaurantController* kitchen = RestaurantController::Instance();
	Vector3 scale = GameplayHierachyManager::Instance()->GetScreenScalerRectTransform()->GetLocalScale();
	for (const TimerPackData& pack : packs) {
		HierachyItem* item = kitchen->TryGetHierachyItem(pack.name);
		if (!item && kitchen->rawContainers_s.contains(pack.name)) { // left out on screens of this shape
			continue;
		}
		if (!item) {
			throw Error("UpdateTimersPosition, Cant get hierachy item: " + pack.name);
		}
		const auto& timers = foodTimers[pack.name];
		for (size_t i = 0; i < timers.size(); i++) {
			Vector3 part = item->GetPart(int(i))->go_s->GetPosition();
			Vector3 offset = pack.rects.at(i).localPosition.GetValue();
			timers[i]->SetWorldPosition({part.x - offset.x * scale.x, part.y - offset.y * scale.y, 0});
		}
	}
}

void GeneralResourcesManager::ShowFoodTimer(const std::string& itemName, int index, FOOD_TIMER_TYPE type, float time, bool offWhenCompleted, float runAtPercent, bool forcePlayBeforeGameStart) {
	if (!GameplayManager::LevelStarted && !forcePlayBeforeGameStart) {
		return;
	}
	FoodTimer* timer = Find(foodTimers, itemName, index);
	if (!timer) {
		throw Error(Format("{0} not found timer at index: {1}, type: {2}", itemName, index, NameOf(type)));
	}
	timer->Run(type, time, offWhenCompleted, runAtPercent);
}

void GeneralResourcesManager::HideFoodTimer(const std::string& itemName, int index) {
	FoodTimer* timer = Find(foodTimers, itemName, index);
	if (!timer) {
		throw Error(Format("{0} hides timer failure at index: {1}", itemName, index));
	}
	timer->Hide();
}

void GeneralResourcesManager::HideFoodTimerAll() {
	for (const auto& [name, timers] : foodTimers) {
		for (const auto& timer : timers) {
			timer->Hide();
		}
	}
}

bool GeneralResourcesManager::FoodTimerInState(const std::string& itemName, int index, FOOD_TIMER_TYPE state) const {
	if (state == FOOD_TIMER_TYPE::FOOD_TIMER_TYPE_COUNT) {
		return true;
	}
	const FoodTimer* timer = Find(foodTimers, itemName, index);
	return timer && timer->Equals(state);
}

void GeneralResourcesManager::CheckAndReRunAllFoodTimers(const std::string& itemName) {
	auto found = foodTimers.find(itemName);
	if (found == foodTimers.end()) {
		throw Error(itemName + " CheckAndReRunAllFoodTimers not found this item");
	}
	const HierachyItem* item = RestaurantController::Instance()->TryGetHierachyItem(itemName);
	for (size_t i = 0; i < found->second.size(); i++) {
		FoodTimer& timer = *found->second[i];
		if (!timer.IsShowing()) {
			continue;
		}
		HierachyItemPart* part = item->GetPart(int(i));
		part->SetTimescaleOnStartData(part->GetCurrentTimescaleOnStartData(), true); // the food takes its new time, too
		// GetFoodTimerPlayTime turns COOKING into flash fry's time while that is in use.
		FOOD_TIMER_TYPE type = timer.GetCurrent() == FOOD_TIMER_TYPE::COOKED ? FOOD_TIMER_TYPE::COOKED : FOOD_TIMER_TYPE::COOKING;
		timer.CheckAndReRun(item->GetFoodTimerPlayTime(type, part->GetAnimationName()), std::max(part->GetSpinePercent(), 0.f));
	}
}

void GeneralResourcesManager::ConvertToBoostTimeOrBackToNormal(const std::string& itemName, int index, float totalTime, bool offWhenCompleted) {
	if (FoodTimer* timer = Find(foodTimers, itemName, index)) {
		timer->ConvertToBoostTimeOrBackToNormal(totalTime, offWhenCompleted);
	}
}

// --- nothing calls these yet ---

void GeneralResourcesManager::UpdateTimersPosition(const std::vector<TimerPackData>& packs, bool isFoodTimer) {
	if (isFoodTimer) {
		PlaceTimers(packs);
	}
}

std::string GeneralResourcesManager::StatusAllTimersAndSpine() const {
	std::string text;
	for (const auto& [name, timers] : foodTimers) {
		const HierachyItem* item = RestaurantController::Instance()->TryGetHierachyItem(name);
		text += "\n\n" + name + "\n";
		for (size_t i = 0; i < timers.size(); i++) {
			text += Format("Timer {0}: {1}\n{2}\n", i, timers[i]->Status(), item ? item->GetSpineInfo(int(i)) : "");
		}
	}
	return text;
}
