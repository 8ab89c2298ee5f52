#pragma once

#include "engine/core/Component.h"
#include "engine/values/Vector.h"
#include "game/tutorials/UIFocusType.h"

// Shows the dark cover of lessons with a hole over its object, to find the right size for one.
class TestFocusObject : public Component {
public:
	UIFocusType focusType = UIFocusType::Circle1;
	Vector2 size;
	UIFocusHandAnim handAnim = UIFocusHandAnim::NONE;

	COMPONENT(TestFocusObject, Component, focusType, size, handAnim)

protected:
	void OnStart() override;
};
