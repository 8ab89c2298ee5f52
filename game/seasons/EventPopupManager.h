#pragma once

// Chooses which of the server's popups the player sees.
class EventPopupManager {
public:
	// The folder with their downloaded bundles, below the app's own.
	static constexpr const char* EVENT_POPUP_SAVE_PATH = "event_popup";

	// Forgets them all, with what the player did about them.
	static void ClearAllEventPoupData();
};
