#pragma once

#include "engine/core/Component.h"

// Stands in the map's scene. Each time that the map opens, it takes over the remote configuration; for who began in the
// first level, it makes up for the downloads that the start left out.
class GameInit : public Component {
	COMPONENT(GameInit, Component)
protected:
	void OnStart() override;
};
