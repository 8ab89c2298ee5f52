#pragma once

#include "engine/core/Action.h"
#include "engine/values/Vector.h"
#include "game/foundation/SingletonPersistent.h"

#include <map>

class Sprite;

// The pictures of the current restaurant's dishes: in orders, and on their way to them.
class CachingFoodOrder : public SingletonPersistent<CachingFoodOrder> {
	COMPONENT(CachingFoodOrder, SingletonPersistent<CachingFoodOrder>)
public:
	void OnSetupLevel();
	// A copy in an order.
	void CreateFoodOrder(const std::string& foodName, Node* parent);
	static constexpr float FLIGHT_SECONDS = 0.25f; // until a served dish arrives at its order
	// A copy that flies and is gone when it arrives.
	void CreateFoodToMove(const std::string& foodName, Vector3 start, Vector3 end, Action<> onCompleted);
	// A dish's template; null, and a line in the log, when there is none.
	Node* LoadFoodFromCache(const std::string& foodName);
	// Forgets the pictures, which upgrades change, and with `all` the templates as well. The next level loads them anew.
	void ClearCacheFoodOrder(bool all);
	// Null when there is none.
	Sprite* GetSpriteFood(const std::string& name) const;

private:
	std::map<std::string, Ref<Sprite>> dicSpriteFood; // what orders show, by dish
	std::map<std::string, Ref<Node>> dicFoodServe;    // the dishes' templates
	Vector3 scaleStart = {1.4f, 1.4f, 1};
	std::map<std::string, Ref<Node>> ListFoodCaching; // templates that have their pictures
};
