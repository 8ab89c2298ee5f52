#pragma once

#include "engine/core/Component.h"

// Nothing below its node is seen or touched outside of the node's rectangle.
class RectMask : public Component {
	COMPONENT(RectMask, Component)
};
