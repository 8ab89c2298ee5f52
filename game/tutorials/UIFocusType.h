#pragma once

#include "engine/core/EnumNames.h"

// A hole in the dark cover of lessons. There can be one of each.
enum class UIFocusType : int { Circle1, Circle2, Circle3, Rect1, Rect2, Rect3 };
ENUM_NAMES(UIFocusType, "Circle1", "Circle2", "Circle3", "Rect1", "Rect2", "Rect3")

// What the hand over a hole does. The numbers are those of USER_INTERACTION_TYPE: a tap there touches the kitchen in the same way.
enum class UIFocusHandAnim : int { NONE, CLICK, DOUBLE_CLICK };
ENUM_NAMES(UIFocusHandAnim, "NONE", "CLICK", "DOUBLE_CLICK")

// To where it points.
enum class UIFocusHandDirection : int { BOTTOM_RIGHT, BOTTOM_LEFT, TOP_LEFT, TOP_RIGHT };
ENUM_NAMES(UIFocusHandDirection, "BOTTOM_RIGHT", "BOTTOM_LEFT", "TOP_LEFT", "TOP_RIGHT")
