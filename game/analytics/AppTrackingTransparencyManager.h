#pragma once

#include "game/foundation/SingletonPersistent.h"

// Whether the player is asked to agree to being tracked across apps. Nobody is.
class AppTrackingTransparencyManager : public SingletonPersistent<AppTrackingTransparencyManager> {
	COMPONENT(AppTrackingTransparencyManager, SingletonPersistent<AppTrackingTransparencyManager>)
public:
	static bool CanAutoPopup();
	static bool IsAppTrackingAccepted();
};
