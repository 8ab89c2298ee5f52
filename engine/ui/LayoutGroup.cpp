#include "engine/ui/LayoutGroup.h"

#include "engine/core/Node.h"

#include <algorithm>
#include <cmath>

REGISTER(LayoutGroup)
REGISTER(LineLayout)
REGISTER(HorizontalLayout)
REGISTER(VerticalLayout)
REGISTER(GridLayout)

static float Part(Vector2 vector, int axis) {
	return axis == 0 ? vector.x : vector.y;
}

std::vector<Node*> LayoutGroup::GetItems() const {
	std::vector<Node*> items;
	for (Node* child : node->GetChildren()) {
		if (child->IsActive() && !Layout::IsIgnored(child)) {
			items.push_back(child);
		}
	}
	return items;
}

float LayoutGroup::GetAlignment(int axis) const {
	return (axis == 0 ? int(childAlignment) % 3 : int(childAlignment) / 3) * 0.5f;
}

void LayoutGroup::Place(Node* child, int axis, float start, float size) {
	if (size >= 0) {
		Vector2 whole = child->GetSize();
		child->SetSize(axis == 0 ? Vector2(size, whole.y) : Vector2(whole.x, size));
	}
	Rect rect = node->GetRect();
	Vector2 full = child->GetSize();
	Vector3 position = child->GetLocalPosition();
	if (axis == 0) {
		position.x = rect.x + start + full.x * child->GetPivot().x;
	} else {
		position.y = rect.Max().y - start - full.y * (1 - child->GetPivot().y);
	}
	child->SetLocalPosition(position);
}

// --- lines ---

Extent LineLayout::GetItemExtent(Node* item, int axis) const {
	if (IsControlling(axis)) {
		return Layout::GetExtent(item, axis);
	}
	float size = Part(item->GetSize(), axis);
	return {size, size, 0};
}

bool LineLayout::Measure(int axis, Extent& extent) {
	bool isAlong = axis == GetDirection();
	extent = {};
	int count = 0;
	for (Node* item : GetItems()) {
		Extent own = GetItemExtent(item, axis);
		extent.min = isAlong ? extent.min + own.min : std::max(extent.min, own.min);
		extent.preferred = isAlong ? extent.preferred + own.preferred : std::max(extent.preferred, own.preferred);
		extent.flexible = isAlong ? extent.flexible + own.flexible : std::max(extent.flexible, own.flexible);
		count++;
	}
	float gaps = GetPaddingSum(axis) + (isAlong ? spacing * std::max(count - 1, 0) : 0);
	extent.min += gaps;
	extent.preferred += gaps;
	return true;
}

void LineLayout::Arrange(int axis) {
	std::vector<Node*> items = GetItems();
	if (reversed) {
		std::reverse(items.begin(), items.end());
	}
	std::vector<Extent> extents;
	std::vector<float> numbers = {Part(node->GetSize(), axis), GetPaddingStart(axis), GetPaddingSum(axis), spacing, GetAlignment(axis),
		float(IsControlling(axis)), float(IsExpanding(axis))};
	for (Node* item : items) {
		Extent extent = GetItemExtent(item, axis);
		extents.push_back(extent);
		numbers.insert(numbers.end(), {extent.min, extent.preferred, extent.flexible});
	}
	if (!IsNew(axis, std::move(numbers), items)) {
		return;
	}
	if (axis == GetDirection()) {
		ArrangeAlong(axis, items, extents);
	} else {
		ArrangeAcross(axis, items, extents);
	}
}

void LineLayout::ArrangeAlong(int axis, const std::vector<Node*>& items, const std::vector<Extent>& extents) {
	bool isControlling = IsControlling(axis);
	float preferred = spacing * std::max(int(items.size()) - 1, 0);
	float flexible = 0;
	float shrinkable = 0;
	auto getFlexible = [&](const Extent& extent) { return IsExpanding(axis) ? std::max(extent.flexible, 1.f) : extent.flexible; };
	for (const Extent& extent : extents) {
		preferred += extent.preferred;
		flexible += getFlexible(extent);
		shrinkable += extent.preferred - extent.min;
	}
	float left = Part(node->GetSize(), axis) - GetPaddingSum(axis) - preferred;
	bool isStretched = left > 0 && flexible > 0;
	float squeeze = left < 0 && shrinkable > 0 ? std::min(-left / shrinkable, 1.f) : 0;
	float start = GetPaddingStart(axis) + (isStretched ? 0 : (left + squeeze * shrinkable) * GetAlignment(axis));
	for (size_t i = 0; i < items.size(); i++) {
		const Extent& extent = extents[i];
		float size = extent.preferred - (extent.preferred - extent.min) * squeeze;
		float slot = size + (isStretched ? left * getFlexible(extent) / flexible : 0);
		if (isControlling) {
			Place(items[i], axis, start, slot);
		} else {
			Place(items[i], axis, start + (slot - size) * GetAlignment(axis), -1);
		}
		start += slot + spacing;
	}
}

void LineLayout::ArrangeAcross(int axis, const std::vector<Node*>& items, const std::vector<Extent>& extents) {
	float room = Part(node->GetSize(), axis) - GetPaddingSum(axis);
	for (size_t i = 0; i < items.size(); i++) {
		const Extent& extent = extents[i];
		float size = extent.preferred;
		if (IsControlling(axis)) {
			size = IsExpanding(axis) || extent.flexible > 0 ? room : std::min(extent.preferred, room);
			size = std::max(size, extent.min);
		}
		Place(items[i], axis, GetPaddingStart(axis) + (room - size) * GetAlignment(axis), IsControlling(axis) ? size : -1);
	}
}

// --- grids ---

int GridLayout::GetColumnCount(int items) const {
	if (columns > 0) {
		return columns;
	}
	if (rows > 0) {
		return std::max((items + rows - 1) / rows, 1);
	}
	float room = node->GetSize().x - GetPaddingSum(0) + spacing.x + 0.01f;
	return std::max(int(room / std::max(cellSize.x + spacing.x, 1.f)), 1);
}

bool GridLayout::Measure(int axis, Extent& extent) {
	int items = int(GetItems().size());
	int across = GetColumnCount(items);
	int count = axis == 0 ? std::min(across, items) : (items + across - 1) / across;
	extent.preferred = GetPaddingSum(axis) + count * (Part(cellSize, axis) + Part(spacing, axis)) - (count > 0 ? Part(spacing, axis) : 0);
	// A grid that chooses its columns by itself can do with one.
	extent.min = axis == 0 && columns == 0 && rows == 0 ? GetPaddingSum(0) + cellSize.x : extent.preferred;
	return true;
}

void GridLayout::Arrange(int axis) {
	std::vector<Node*> items = GetItems();
	int across = GetColumnCount(int(items.size()));
	float cell = Part(cellSize, axis);
	float gap = Part(spacing, axis);
	float size = Part(node->GetSize(), axis);
	if (!IsNew(axis, {size, cell, gap, float(across), GetPaddingStart(axis), GetPaddingSum(axis), GetAlignment(axis)}, items)) {
		return;
	}
	int count = axis == 0 ? std::min(across, int(items.size())) : (int(items.size()) + across - 1) / across;
	float left = size - GetPaddingSum(axis) - (count * (cell + gap) - gap);
	float start = GetPaddingStart(axis) + left * GetAlignment(axis);
	int lastRow = (int(items.size()) - 1) / across * across;
	int missing = across - (int(items.size()) - lastRow);
	for (int i = 0; i < int(items.size()); i++) {
		float place = axis == 0 ? i % across : i / across;
		if (axis == 0 && centersLastRow && lastRow > 0 && i >= lastRow) {
			place += missing / 2.f;
		}
		Place(items[i], axis, start + place * (cell + gap), cell);
	}
}
