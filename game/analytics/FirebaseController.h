#pragma once

#include "engine/core/Component.h"

#include <string>

// The game's one connection to the analytics, crash-report and remote-configuration service.
class FirebaseController : public Component {
public:
	// Null until the scene with the managers has begun.
	static FirebaseController* Instance();

	void TrackEvent(const std::string& eventName);
};
