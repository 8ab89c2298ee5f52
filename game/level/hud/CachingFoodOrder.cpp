#include "game/level/hud/CachingFoodOrder.h"

#include "engine/drawing/Sprite.h"
#include "engine/motion/Tween.h"
#include "game/level/APIManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/hud/LoadFoodSupport.h"

REGISTER(CachingFoodOrder)

void CachingFoodOrder::OnSetupLevel() {
	int restaurant = Gameplay::GameplayManager::CurrentRestaurant;
	if (dicSpriteFood.empty()) {
		dicSpriteFood = LoadRestaurantManager::Instance()->GetBubbleSprites(restaurant);
	}
	if (dicFoodServe.empty()) {
		dicFoodServe = LoadRestaurantManager::Instance()->GetGameplaySupportObject(restaurant);
	}
}

template <class T>
static T* FindLoaded(const std::map<std::string, Ref<T>>& all, const std::string& name) {
	auto found = all.find(name);
	return found == all.end() ? nullptr : found->second.Get();
}

Sprite* CachingFoodOrder::GetSpriteFood(const std::string& name) const {
	return FindLoaded(dicSpriteFood, name);
}

Node* CachingFoodOrder::LoadFoodFromCache(const std::string& foodName) {
	if (auto prepared = ListFoodCaching.find(foodName); prepared != ListFoodCaching.end()) {
		return prepared->second;
	}
	Node* dish = FindLoaded(dicFoodServe, foodName);
	if (!dish) {
		Log::Error("food order not contain key " + foodName);
		return nullptr;
	}
	if (LoadFoodSupport* pictures = dish->Get<LoadFoodSupport>()) {
		pictures->StartLoadImageFood();
	}
	ListFoodCaching[foodName] = dish;
	return dish;
}

void CachingFoodOrder::CreateFoodOrder(const std::string& foodName, Node* parent) {
	Node* original = LoadFoodFromCache(foodName);
	if (!original) {
		return;
	}
	Node* dish = original->Clone(parent);
	dish->name = foodName;
	dish->SetLocalScale(1);
	dish->SetLocalPosition({});
	dish->SetActive(true);
}

void CachingFoodOrder::CreateFoodToMove(const std::string& foodName, Vector3 start, Vector3 end, Action<> onCompleted) {
	Node* original = LoadFoodFromCache(foodName);
	if (!original) {
		onCompleted();
		return;
	}
	Node* dish = original->Clone(Gameplay::APIManager::Instance()->ServeFoodParentTransform);
	dish->SetActive(true);
	dish->SetPosition(start);
	dish->SetLocalScale(scaleStart);
	Tween::Scale(dish, {1, 1, 1}, FLIGHT_SECONDS);
	Tween::Move(dish, end, FLIGHT_SECONDS).OnComplete(this, [dish = Ref<Node>(dish), onCompleted] {
		onCompleted();
		if (dish) {
			dish->Destroy();
		}
	});
}

void CachingFoodOrder::ClearCacheFoodOrder(bool all) {
	ListFoodCaching.clear();
	dicSpriteFood.clear();
	if (all) {
		dicFoodServe.clear();
	}
}
