// Nobody chooses between two progresses yet.

#include "game/server/SupportListener.h"

REGISTER(SupportListener)

void SupportListener::ResetCacheChooseData() {
	IsChooseData = false;
}
