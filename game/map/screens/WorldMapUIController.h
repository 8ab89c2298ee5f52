#pragma once

#include "engine/core/Action.h"
#include "game/foundation/Singleton.h"

// The buttons around the map. They make room for popups.
class WorldMapUIController : public Singleton<WorldMapUIController> {
public:
	bool IsHideCanvas = false;
	void HideCanvas();
	// Calls back once they are there; at once when they were.
	void ShowCanvas(Action<> onShowCallback = {});
	// Opens the upgrades of the current restaurant.
	void OnClickButtonUpgrade();

	COMPONENT(WorldMapUIController, Singleton<WorldMapUIController>)
};
