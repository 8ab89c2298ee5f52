#pragma once

#include "engine/ui/Layout.h"

// Places the children of its node. Derive from it for other arrangements.
class LayoutGroup : public LayoutController {
public:
	const Padding& GetPadding() const { return padding; }

protected:
	// The active children that don't ignore layouts.
	std::vector<Node*> GetItems() const;
	// Puts a child so far from the left or top edge of the group, in that size. A size below 0 leaves the child's own.
	void Place(Node* child, int axis, float start, float size);
	// 0 at the left or top, 0.5 in the middle, 1 at the other end.
	float GetAlignment(int axis) const;
	float GetPaddingStart(int axis) const { return axis == 0 ? padding.left : padding.top; }
	float GetPaddingSum(int axis) const { return axis == 0 ? padding.left + padding.right : padding.top + padding.bottom; }

	Padding padding;
	Alignment childAlignment = Alignment::TopLeft;

	COMPONENT(LayoutGroup, LayoutController, padding, childAlignment)
};

// The children side by side or one below the other.
class LineLayout : public LayoutGroup {
public:
	float GetSpacing() const { return spacing; }
	void SetSpacing(float newSpacing) { spacing = newSpacing; }
	bool Measure(int axis, Extent& extent) override;

protected:
	virtual int GetDirection() const = 0;
	void Arrange(int axis) override;

	float spacing = 0;
	// Gives the children the size they want, instead of leaving them theirs.
	bool controlWidth = false;
	bool controlHeight = false;
	// Shares out the space that is left over, even among children that don't ask for it.
	bool expandWidth = false;
	bool expandHeight = false;
	bool reversed = false;

	COMPONENT(LineLayout, LayoutGroup, spacing, controlWidth, controlHeight, expandWidth, expandHeight, reversed)

private:
	bool IsControlling(int axis) const { return axis == 0 ? controlWidth : controlHeight; }
	bool IsExpanding(int axis) const { return axis == 0 ? expandWidth : expandHeight; }
	Extent GetItemExtent(Node* item, int axis) const;
	void ArrangeAlong(int axis, const std::vector<Node*>& items, const std::vector<Extent>& extents);
	void ArrangeAcross(int axis, const std::vector<Node*>& items, const std::vector<Extent>& extents);
};

class HorizontalLayout : public LineLayout {
protected:
	int GetDirection() const override { return 0; }
	COMPONENT(HorizontalLayout, LineLayout)
};

class VerticalLayout : public LineLayout {
protected:
	int GetDirection() const override { return 1; }
	COMPONENT(VerticalLayout, LineLayout)
};

// The children in rows of equal cells, from the top left.
class GridLayout : public LayoutGroup {
public:
	Vector2 GetCellSize() const { return cellSize; }
	void SetCellSize(Vector2 size) { cellSize = size; }
	Vector2 GetSpacing() const { return spacing; }
	void SetSpacing(Vector2 newSpacing) { spacing = newSpacing; }
	void SetColumns(int count) { columns = count; }
	// Makes as many columns as these rows need.
	void SetRows(int count) {
		rows = count;
		columns = 0;
	}
	bool Measure(int axis, Extent& extent) override;

protected:
	void Arrange(int axis) override;

private:
	int GetColumnCount(int items) const;

	Vector2 cellSize = {100, 100};
	Vector2 spacing;
	int columns = 0; // 0: as many as fit
	int rows = 0;    // with 0 columns: as many columns as these rows need
	bool centersLastRow = false; // when it isn't full

	COMPONENT(GridLayout, LayoutGroup, cellSize, spacing, columns, rows, centersLastRow)
};
