#pragma once

#include "engine/core/Action.h"
#include "game/foundation/Singleton.h"

// The list of the current restaurant's levels.
class UISelectLevel : public Singleton<UISelectLevel> {
public:
	static inline bool isMapChangeLevleRecoment = false; // the map advises another level than before

	// Builds it anew.
	void ResetLevel();
	void CheckShowAnimGiftBox(bool autoShowGiftBox, Action<> callback = {}, Action<int> callbackWithLevel = {});

	COMPONENT(UISelectLevel, Singleton<UISelectLevel>)
};
