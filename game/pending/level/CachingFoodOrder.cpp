/*
 * Answers requests for food nodes and sprites with null and lets the create, move and clear calls
 * pass without effect.
 */
#include "engine/core/Node.h"
#include "engine/drawing/Sprite.h"
#include "game/level/hud/CachingFoodOrder.h"

// Not there yet.
REGISTER(CachingFoodOrder)

void CachingFoodOrder::OnSetupLevel() {}
void CachingFoodOrder::CreateFoodOrder(const std::string&, Node*) {}
// The Action is dropped without being run, so nothing may wait on it.
void CachingFoodOrder::CreateFoodToMove(const std::string&, Vector3, Vector3, Action<>) {}
Node* CachingFoodOrder::LoadFoodFromCache(const std::string&) { return {}; }
void CachingFoodOrder::ClearCacheFoodOrder(bool) {}
Sprite* CachingFoodOrder::GetSpriteFood(const std::string&) const { return {}; }
