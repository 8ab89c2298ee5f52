#pragma once

#include "engine/core/Action.h"

#include <string>

class Node;
struct EventPopupData;

// Chooses which of the server's popups the player sees.
class EventPopupManager {
public:
	// The folder with their downloaded bundles, below the app's own.
	static constexpr const char* EVENT_POPUP_SAVE_PATH = "event_popup";

	// Forgets them all, with what the player did about them.
	static void ClearAllEventPoupData();
	// The template of the popup's button on the map. Downloads it first when that is needed; there may be no answer.
	static void LoadButtonBundle(const EventPopupData& data, Action<Node*> onLoaded);
	// For how many seconds one of them still offers a pack that the player hasn't got. 0: there is none.
	static int GetIapEventTime();
	// Opens that one. onCloseNotBuy comes when the player leaves it.
	static void OpenIapEvent(Action<> onCloseNotBuy);

	// Asks the server which there are.
	static void FetchEventPoupData();
	// Another scene has opened. Each return from a level counts for when they show.
	static void IncreaseMapCount(const std::string& sceneBefore);
	// All may show again.
	static void ResetListShowEventPopupIds();
};
