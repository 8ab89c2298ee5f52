#pragma once

#include "engine/core/Component.h"
#include "engine/core/EnumNames.h"
#include "engine/values/Vector.h"

#include <vector>

// Where things stand in a rectangle that is larger than they are.
enum class Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
ENUM_NAMES(Alignment, "topLeft", "top", "topRight", "left", "center", "right", "bottomLeft", "bottom", "bottomRight")

// Space inside the edges of a layout.
struct Padding {
	float left = 0;
	float top = 0;
	float right = 0;
	float bottom = 0;
	RECORD(left, top, right, bottom)
	bool operator==(const Padding&) const = default;
};

// What an object wants of a layout around it, in one direction.
struct Extent {
	float min = 0;
	float preferred = 0;
	float flexible = 0; // its share of what is left over
	bool operator==(const Extent&) const = default;
};

// Says what its object wants, in place of its picture, text or own layout. Values below 0 say nothing.
class LayoutElement : public Component {
public:
	bool ignoreLayout = false;
	float minWidth = -1;
	float minHeight = -1;
	float preferredWidth = -1;
	float preferredHeight = -1;
	float flexibleWidth = -1;
	float flexibleHeight = -1;

	COMPONENT(LayoutElement, Component, ignoreLayout, minWidth, minHeight, preferredWidth, preferredHeight, flexibleWidth, flexibleHeight)
};

// A component that sizes its own node or places its children. It works before a frame is drawn, and only when something has
// changed: until then, others may move what it has placed.
class LayoutController : public Component {
public:
	// What its own object should be like; axis 0 is the width, 1 the height. False when it has no opinion.
	virtual bool Measure(int axis, Extent& extent) = 0;

protected:
	void OnEnable() override;
	void OnDisable() override;
	virtual void Arrange(int axis) = 0;
	// Whether what the arrangement depends on has changed since the last call for this axis.
	bool IsNew(int axis, std::vector<float> numbers, const std::vector<Node*>& items = {});

	COMPONENT(LayoutController, Component)

private:
	friend class Layout;
	struct Inputs {
		std::vector<float> numbers;
		std::vector<Ref<Node>> items; // a new object may lie where a destroyed one was
	};
	Inputs inputs[2];
	int level = 0; // in the tree
};

class Layout {
public:
	// Sizes and places everything at and below the object at once, where a frame's end is too late.
	static void Rebuild(Node* node);
	// What the object wants, from its LayoutElement, its layout, its picture and its text.
	static Extent GetExtent(Node* node, int axis);
	static float GetPreferredWidth(Node* node) { return GetExtent(node, 0).preferred; }
	static float GetPreferredHeight(Node* node) { return GetExtent(node, 1).preferred; }

	// Arranges everything before a frame is drawn. Used by the renderer.
	static void Step();
	// How often a layout had something to do so far.
	static int GetWorkCount();
	// Whether layouts leave this node alone.
	static bool IsIgnored(const Node* node);

private:
	friend class LayoutController;
	static void Arrange(std::vector<LayoutController*> controllers);
};
