#pragma once

#include "engine/core/Component.h"

namespace QuillBarrow {
	// Shows developers how fast the game draws.
	class StatsMan : public Component {
		COMPONENT(StatsMan, Component)
	};
}
