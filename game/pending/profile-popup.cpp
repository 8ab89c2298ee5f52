// Nobody is asked for a name yet.

#include "game/map/APILevelSupport.h"

void APILevelSupport::ShowPopupProfile(Action<> onHide) {
	onHide();
}
