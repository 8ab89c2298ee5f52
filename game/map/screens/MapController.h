#pragma once

#include "game/foundation/Singleton.h"

// Leads through the map scene.
class MapController : public Singleton<MapController> {
public:
	bool isPlayAnimUnlockRest = false; // a restaurant is just opening

	COMPONENT(MapController, Singleton<MapController>)
};
