#pragma once

#include "engine/core/Action.h"

class Node;
struct EventPopupData;

// Chooses which of the server's popups the player sees.
class EventPopupManager {
public:
	// The folder with their downloaded bundles, below the app's own.
	static constexpr const char* EVENT_POPUP_SAVE_PATH = "event_popup";
	// The template of the popup's button on the map. Downloads it first when that is needed; there may be no answer.
	static void LoadButtonBundle(const EventPopupData& data, Action<Node*> onLoaded);
};
