#include "game/analytics/FirebaseController.h"

FirebaseController* FirebaseController::Instance() {
	return nullptr;
}

void FirebaseController::TrackEvent(const std::string&) {}
