#include "engine/core/Node.h"

#include <algorithm>

// Where a node lies. A change only marks the node and all below it as moved. The next question measures it, parents first.

void Node::MarkMoved() {
	if (isMoved) {
		return; // all below are marked already
	}
	isMoved = true;
	for (Node* child : children) {
		child->MarkMoved();
	}
}

void Node::Measure() const {
	if (!isMoved) {
		return;
	}
	Vector2 parentSize;
	if (parent) {
		parent->Measure();
		parentSize = parent->size;
	}
	size = (anchorMax - anchorMin) * parentSize + sizeDelta;
	Vector2 look = {scale.x, scale.y};
	if (rotation.y != 0) {
		look.x *= std::cos(rotation.y * 0.017453292f);
	}
	if (rotation.x != 0) {
		look.y *= std::cos(rotation.x * 0.017453292f);
	}
	Affine local = Affine::Make(GetAnchorPoint() + anchoredPosition, rotation.z, look);
	world = parent ? parent->world * local : local;
	version++;
	isMoved = false;
}

// The point within the parent that the node hangs on, from the parent's pivot.
Vector2 Node::GetAnchorPoint() const {
	if (!parent) {
		return {};
	}
	Vector2 fraction = anchorMin + (anchorMax - anchorMin) * pivot;
	return (fraction - parent->pivot) * parent->GetSize();
}

const Affine& Node::GetWorld() const {
	Measure();
	return world;
}

Vector2 Node::GetSize() const {
	Measure();
	return size;
}

unsigned Node::GetVersion() const {
	Measure();
	return version;
}

Vector3 Node::GetPosition() const {
	float z = 0;
	for (const Node* node = this; node; node = node->parent) {
		z += node->depth;
	}
	return {GetWorld().origin, z};
}

void Node::SetPosition(Vector3 position) {
	Vector2 local = position;
	float z = position.z;
	if (parent) {
		local = parent->ToLocal(position);
		z -= parent->GetPosition().z;
	}
	SetLocalPosition({local, z});
}

Vector3 Node::GetLocalPosition() const {
	return {GetAnchorPoint() + anchoredPosition, depth};
}

void Node::SetLocalPosition(Vector3 position) {
	depth = position.z;
	SetAnchoredPosition(Vector2(position) - GetAnchorPoint());
}

void Node::SetAnchoredPosition(Vector2 position) {
	anchoredPosition = position;
	MarkMoved();
}

void Node::SetLocalRotation(Vector3 degrees) {
	rotation = degrees;
	MarkMoved();
}

bool Node::IsParentMirrored() const {
	return parent && parent->GetWorld().Determinant() < 0;
}

float Node::GetRotation() const {
	return (IsParentMirrored() ? -rotation.z : rotation.z) + (parent ? parent->GetRotation() : 0);
}

void Node::SetRotation(float degrees) {
	float own = degrees - (parent ? parent->GetRotation() : 0);
	SetLocalRotation({rotation.x, rotation.y, IsParentMirrored() ? -own : own});
}

// Finds the local rotation and scale that let the node look like this in the world, as nearly as they can. Keeping its world
// angle and scale isn't enough below a parent that is turned and stretched unevenly, or turned like a card.
void Node::SetLook(const Affine& wanted) {
	auto isNear = [](Vector2 a, Vector2 b) { return (a - b).Length() <= 1e-4f * (a.Length() + b.Length()); };
	if (isNear(GetWorld().right, wanted.right) && isNear(GetWorld().up, wanted.up)) {
		return;
	}
	Affine local = parent ? parent->GetWorld().Inverse() * wanted : wanted;
	float wide = local.right.Length();
	if (wide == 0 || rotation.x != 0 || rotation.y != 0) {
		return; // flattened, or a turning card
	}
	float radians = rotation.z * 0.017453292f;
	bool isBackwards = local.right.x * std::cos(radians) + local.right.y * std::sin(radians) < 0;
	float sign = isBackwards ? -1 : 1;
	Vector2 along = local.right * (sign / wide);
	scale = {sign * wide, along.x * local.up.y - along.y * local.up.x, scale.z};
	SetLocalRotation({0, 0, std::atan2(along.y, along.x) * 57.29578f});
}

void Node::SetLocalScale(Vector3 newScale) {
	scale = newScale;
	MarkMoved();
}

Vector3 Node::GetWorldScale() const {
	Vector3 above = parent ? parent->GetWorldScale() : Vector3(1, 1, 1);
	return {scale.x * above.x, scale.y * above.y, scale.z * above.z};
}

void Node::SetAnchors(Vector2 min, Vector2 max) {
	anchorMin = min;
	anchorMax = max;
	MarkMoved();
}

void Node::SetPivot(Vector2 newPivot) {
	pivot = newPivot;
	MarkMoved();
}

void Node::SetSizeDelta(Vector2 newSize) {
	sizeDelta = newSize;
	MarkMoved();
}

void Node::SetSize(Vector2 newSize) {
	SetSizeDelta(newSize - (GetSize() - sizeDelta));
}

Vector2 Node::GetOffsetMin() const {
	return anchoredPosition - sizeDelta * pivot;
}

Vector2 Node::GetOffsetMax() const {
	return anchoredPosition + sizeDelta * (Vector2(1, 1) - pivot);
}

void Node::SetOffsets(Vector2 min, Vector2 max) {
	sizeDelta = max - min;
	SetAnchoredPosition(min + sizeDelta * pivot);
}

Rect Node::GetRect() const {
	Vector2 full = GetSize();
	return {-pivot.x * full.x, -pivot.y * full.y, full.x, full.y};
}

Rect Node::GetWorldRect() const {
	Rect rect = GetRect();
	Vector2 corners[] = {rect.Min(), {rect.x + rect.width, rect.y}, rect.Max(), {rect.x, rect.y + rect.height}};
	Vector2 min = ToWorld(corners[0]);
	Vector2 max = min;
	for (Vector2 corner : corners) {
		Vector2 point = ToWorld(corner);
		min = {std::min(min.x, point.x), std::min(min.y, point.y)};
		max = {std::max(max.x, point.x), std::max(max.y, point.y)};
	}
	return {min.x, min.y, max.x - min.x, max.y - min.y};
}
