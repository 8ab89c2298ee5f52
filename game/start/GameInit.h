#pragma once

#include "engine/core/Component.h"

// Stands in the map's scene. Each time that the map opens, it applies the remote configuration. A new player's start leads straight into
// the first level; on the first map after that, it begins the downloads that this start has left out.
class GameInit : public Component {
	COMPONENT(GameInit, Component)
protected:
	void OnStart() override;
};
