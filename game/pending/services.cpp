#include "game/services/UpdateVersionController.h"

bool UpdateVersionController::NeedUpdateVersion() {
	return false;
}
