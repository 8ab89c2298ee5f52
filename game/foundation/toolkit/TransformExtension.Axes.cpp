#include "game/foundation/toolkit/TransformExtension.Axes.h"

#include "engine/core/Node.h"
#include "engine/ui/Graphic.h"
#include "engine/values/Random.h"

#include <cmath>

void TransformExtension::SetSizeWidth(Node* rect, float value) {
	rect->SetSizeDelta({value, rect->GetSizeDelta().y});
}

void TransformExtension::SetSizeHeight(Node* rect, float value) {
	rect->SetSizeDelta({rect->GetSizeDelta().x, value});
}

void TransformExtension::SetAnchorPosX(Node* rect, float value) {
	rect->SetAnchoredPosition({value, rect->GetAnchoredPosition().y});
}

void TransformExtension::SetAnchorPosY(Node* rect, float value) {
	rect->SetAnchoredPosition({rect->GetAnchoredPosition().x, value});
}

void TransformExtension::SetX(Node* node, float value) {
	Vector3 position = node->GetPosition();
	node->SetPosition({value, position.y, position.z});
}

void TransformExtension::SetY(Node* node, float value) {
	Vector3 position = node->GetPosition();
	node->SetPosition({position.x, value, position.z});
}

void TransformExtension::SetZ(Node* node, float value) {
	Vector3 position = node->GetPosition();
	node->SetPosition({position.x, position.y, value});
}

void TransformExtension::SetPosition2D(Node* node, Vector3 point) {
	node->SetPosition({point.x, point.y, node->GetPosition().z});
}

void TransformExtension::SetLocalX(Node* node, float value) {
	Vector3 position = node->GetLocalPosition();
	node->SetLocalPosition({value, position.y, position.z});
}

void TransformExtension::SetLocalY(Node* node, float value) {
	Vector3 position = node->GetLocalPosition();
	node->SetLocalPosition({position.x, value, position.z});
}

void TransformExtension::SetLocalZ(Node* node, float value) {
	Vector3 position = node->GetLocalPosition();
	node->SetLocalPosition({position.x, position.y, value});
}

void TransformExtension::MoveLocalX(Node* node, float delta) {
	MoveLocalXYZ(node, delta, 0, 0);
}

void TransformExtension::MoveLocalY(Node* node, float delta) {
	MoveLocalXYZ(node, 0, delta, 0);
}

void TransformExtension::MoveLocalZ(Node* node, float delta) {
	MoveLocalXYZ(node, 0, 0, delta);
}

void TransformExtension::MoveLocalXYZ(Node* node, float deltaX, float deltaY, float deltaZ) {
	node->SetLocalPosition(node->GetLocalPosition() + Vector3(deltaX, deltaY, deltaZ));
}

void TransformExtension::SetLocalScaleX(Node* node, float value) {
	Vector3 scale = node->GetLocalScale();
	node->SetLocalScale({value, scale.y, scale.z});
}

void TransformExtension::SetLocalScaleY(Node* node, float value) {
	Vector3 scale = node->GetLocalScale();
	node->SetLocalScale({scale.x, value, scale.z});
}

void TransformExtension::SetLocalScaleZ(Node* node, float value) {
	Vector3 scale = node->GetLocalScale();
	node->SetLocalScale({scale.x, scale.y, value});
}

void TransformExtension::SetColorAlpha(Graphic* graphic, float alpha) {
	graphic->SetAlpha(alpha);
}

void TransformExtension::LookAt2D(Node* node, Vector3 point, float angle) {
	Vector3 way = point - node->GetPosition();
	node->SetRotation(std::atan2(way.y, way.x) * 57.29578f + angle - 90);
}

void TransformExtension::LookAt2D(Node* node, const Node* target, float angle) {
	LookAt2D(node, target->GetPosition(), angle);
}

void TransformExtension::Times(int count, const Action<>& action) {
	for (int i = 0; i < count; i++) {
		action();
	}
}

float TransformExtension::Delta(float number, float delta) {
	return number + Random::Range(-delta, delta);
}

float TransformExtension::DeltaPercent(float number, float percent) {
	return Delta(number, number * percent);
}
