#pragma once

#include "engine/core/Component.h"
#include "engine/values/Color.h"
#include "engine/values/Vector.h"

// Draws a copy in another colour behind every graphic of its node. The colour only tints a picture: black makes it an even shadow.
class Shadow : public Component {
public:
	Color GetEffectColor() const { return effectColor; }
	void SetEffectColor(Color color);
	Vector2 GetEffectDistance() const { return effectDistance; }
	void SetEffectDistance(Vector2 distance);

protected:
	void OnEnable() override { MarkDirty(); }
	void OnDisable() override { MarkDirty(); }
	void MarkDirty();

	Color effectColor = {0, 0, 0, 0.5f};
	Vector2 effectDistance = {1, -1};

	COMPONENT(Shadow, Component, effectColor, effectDistance)
};

// A line of that width around the shape. Texts draw it with the outline of their font.
class Outline : public Shadow {
	COMPONENT(Outline, Shadow)
};
