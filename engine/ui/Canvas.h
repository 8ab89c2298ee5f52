#pragma once

#include "engine/core/Component.h"
#include "engine/values/Vector.h"

#include <string>
#include <vector>

// A surface that graphics are drawn on, as one layer of the screen. A canvas at the top of the tree covers the whole screen in
// units of its own. A canvas below another is drawn where it stands, unless overrideSorting gives it a layer and an order.
//
// Canvases are drawn by layer, then by order, then as they stand in the tree; touches find them the other way round.
// A canvas with a layer of its own gets touches only when a Raycaster stands beside it. Switched off, it hides everything below.
class Canvas : public Component {
public:
	int GetSortingOrder() const { return sortingOrder; }
	void SetSortingOrder(int order) { sortingOrder = order; }
	const std::string& GetSortingLayer() const { return sortingLayer; }
	void SetSortingLayer(const std::string& layer) { sortingLayer = layer; }
	bool IsOverridingSorting() const { return overrideSorting; }
	void SetOverrideSorting(bool isOverriding) { overrideSorting = isOverriding; }

	// How a canvas that covers the screen chooses its units. 0: the screen is 1920 wide; 1: it is 1080 high; between: a mixture.
	void SetMatch(float match);

	bool IsNested() const;
	// The canvas whose layer and order hold for this one: itself, or one above.
	const Canvas* GetSortingCanvas() const;
	// Fits it to the screen. Happens by itself before each frame is drawn.
	void Fit();
	static void FitAll();

	// The layer's place, 0 for the lowest. An unknown name counts as the lowest.
	static int GetLayerIndex(const std::string& name);

protected:
	void OnCreate() override;
	void OnEnable() override;
	void OnDisable() override;

private:
	std::string sortingLayer = "Default";
	int sortingOrder = 0;
	bool overrideSorting = false;
	float match = 1;

	COMPONENT(Canvas, Component, sortingLayer, sortingOrder, overrideSorting, match)

	// Its size before it covered the screen, for when it is put below another canvas.
	bool isFitted = false;
	Vector2 ownSize;
	Vector2 ownAnchors[2];
};

// Lets the canvas beside it take touches. Switch it off to make a whole canvas deaf and transparent to them.
class Raycaster : public Component {
	COMPONENT(Raycaster, Component)
};

// Fades or switches off everything below its node at once.
class CanvasGroup : public Component {
public:
	float GetAlpha() const { return alpha; }
	void SetAlpha(float newAlpha) { alpha = newAlpha; }
	// False: buttons and other controls below ignore touches, but still keep them from what lies behind.
	bool IsInteractable() const { return interactable; }
	void SetInteractable(bool isInteractable) { interactable = isInteractable; }
	// False: touches go through everything below to what lies behind.
	bool IsBlockingTouches() const { return blocksTouches; }

private:
	float alpha = 1;
	bool interactable = true;
	bool blocksTouches = true;

	COMPONENT(CanvasGroup, Component, alpha, interactable, blocksTouches)
};
