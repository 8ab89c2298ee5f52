#pragma once

#include "game/foundation/SingletonPersistent.h"

class Raycaster;

// The roots of a level in its scene: where the restaurant, the customers and the level's buttons hang.
class GameplayHierachyManager : public SingletonPersistent<GameplayHierachyManager> {
	COMPONENT(GameplayHierachyManager, SingletonPersistent<GameplayHierachyManager>, graphicRaycaster, restGo, screenScalerRectTransform)
public:
	// Switched off, the level's buttons take no touches.
	Ref<Raycaster> graphicRaycaster;

	// Shows or hides the whole level.
	bool IsActive() const;
	void SetIsActive(bool active);

	// The restaurant's root goes below it.
	Node* GetScreenScalerRectTransform() const { return screenScalerRectTransform; }
	// Takes the kitchen away with its guests, also a kitchen that could be built only in part.
	void DestroyRestaurant();
	// Layers of the loaded restaurant; null when there is none.
	Node* GetBackgroundItemFrontofCustomersTransfrom() const;
	Node* GetCustomersFather() const;
	// For the level's buttons and numbers.
	Node* GetUICanvasFather() const { return restGo; }

private:
	Node* FindInRestaurant(std::string_view name) const;

	Ref<Node> restGo;
	Ref<Node> screenScalerRectTransform;

	// --- nothing calls these yet ---
public:
	// Dims everything behind the front of the counter.
	void ActiveBlackBlur(bool active);

private:
	Ref<Node> blackBlur;
};
