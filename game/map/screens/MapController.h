#pragma once

#include "game/foundation/Singleton.h"

// Leads through the map scene.
class MapController : public Singleton<MapController> {
public:
	static inline bool autoOpenANoads = false; // the map shows the offer without advertisements by itself
	bool isPlayAnimUnlockRest = false; // a restaurant is just opening

	// Begins the chain of what the map shows by itself. Many popups do that when they close.
	void CanAutoPopLists();

	COMPONENT(MapController, Singleton<MapController>)
};
