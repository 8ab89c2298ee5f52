#include "engine/ui/UICamera.h"

#include "engine/core/Node.h"
#include "engine/device/Device.h"
#include "engine/drawing/Painter.h"

#include <algorithm>

namespace {
	const float viewHeight = 1080;
	const float smallestWidth = viewHeight * 4 / 3;
}

Vector2 UICamera::GetScreenSize() {
	return Painter::GetScreenSize();
}

Rect UICamera::GetSafeArea() {
	Vector2 size = GetScreenSize();
	return Device::GetScreenSize() == size ? Device::GetSafeArea() : Rect{0, 0, size.x, size.y};
}

Rect UICamera::GetView() {
	Vector2 size = GetScreenSize() / GetPixelsPerUnit();
	return {-size.x / 2, -size.y / 2, size.x, size.y};
}

float UICamera::GetPixelsPerUnit() {
	return std::min(GetScreenSize().y / viewHeight, GetMostPixelsPerUnit());
}

float UICamera::GetMostPixelsPerUnit() {
	return GetScreenSize().x / smallestWidth;
}

Vector2 UICamera::ToScreen(Vector2 world) {
	return GetScreenSize() / 2 + world * GetPixelsPerUnit();
}

Vector2 UICamera::ToWorld(Vector2 screen) {
	return (screen - GetScreenSize() / 2) / GetPixelsPerUnit();
}

Vector2 UICamera::ToLocal(const Node* node, Vector2 screen) {
	return node->ToLocal(ToWorld(screen));
}

Vector2 UICamera::ToScreen(const Node* node, Vector2 local) {
	return ToScreen(node->ToWorld(local));
}

Vector3 UICamera::PointAt(Vector2 screen, float away) {
	return GetPosition() + Vector3(ToWorld(screen), distance) * (away / distance);
}
