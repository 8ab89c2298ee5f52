#include "game/tour/WorldTourManager.h"

std::string WorldTourManager::GetLevelTrackingFormat() {
	return {};
}
