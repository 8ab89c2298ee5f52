#pragma once

#include "engine/drawing/Region.h"

#include <deque>
#include <string>
#include <vector>

class Canvas;
class CanvasGroup;
class Graphic;
class Node;
class Sheet;

// Everything that can be seen at this moment, in the order in which it is drawn. UIRenderer makes one for each frame; whoever
// has many questions about the same moment makes one, too.
class DrawList {
public:
	// What a graphic gets from the objects above it.
	struct Look {
		float alpha = 1;
		bool takesTouches = false;  // as its canvas says
		bool passesTouches = false; // as a group says
		bool isClipped = false;
		Rect clip;   // in the world
		Affine view; // buttons shrink under a finger without being moved
		const Region* region = nullptr; // in the world; for what is cut along slanted lines
	};
	struct Item {
		Graphic* graphic;
		Look look;
	};

	DrawList();
	// The lowest first. With a layer's name, only what lies below that.
	std::vector<const Item*> Sort(const std::string& below = "");
	// Everything that takes touches at that point of the world, the topmost first.
	std::vector<Graphic*> FindAll(Vector2 world);

private:
	// Graphics that are drawn one after the other as they stand in the tree.
	struct Layer {
		int layer;
		int order;
		std::vector<Item> items;
	};

	void Walk(Node* node, Look look, size_t layer);
	size_t AddLayer(int layer, int order);
	void EnterCanvas(const Canvas* canvas, Look& look, size_t& layer);
	void EnterGroup(const CanvasGroup* group, Look& look);
	void EnterSheet(const Sheet* sheet, Look& look);
	void AddGraphics(const Node* node, const Look& look, size_t layer);
	void Clip(const Node* node, Look& look);
	void Cut(const Region& region, Look& look);

	std::vector<Layer> layers;
	std::deque<Region> regions;
};
