#pragma once

#include "game/foundation/GameEvent.h"

// Tells the map what was bought, so that offers and buttons that no longer apply go.
class EventPopupListener {
public:
	static inline GameEvent<int /*id*/> onBoughtEvent; // the pack of one of the server's popups, or its gift
	static void RaiseOnBoughtEvent(int id) { onBoughtEvent.Raise(id); }
	static inline GameEvent<> onBuyInApp; // any pack
	static void RaiseOnBuyInAppEvent() { onBuyInApp.Raise(); }
};
