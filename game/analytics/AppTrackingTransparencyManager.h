#pragma once

#include "game/foundation/SingletonPersistent.h"

// Whether to ask the player for leave to track him across apps. The game asks nobody.
class AppTrackingTransparencyManager : public SingletonPersistent<AppTrackingTransparencyManager> {
	COMPONENT(AppTrackingTransparencyManager, SingletonPersistent<AppTrackingTransparencyManager>)

	// --- nothing calls these yet ---
public:
	static bool CanAutoPopup();
	static bool IsAppTrackingAccepted();
};
