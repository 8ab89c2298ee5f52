#pragma once

#include "game/foundation/SingletonPersistent.h"

// Knows whether the device is online. Asking costs nothing.
class InternetManager : public SingletonPersistent<InternetManager> {
	COMPONENT(InternetManager, SingletonPersistent<InternetManager>)
public:
	bool HasInternet();
};
