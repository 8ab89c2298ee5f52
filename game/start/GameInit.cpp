#include "game/start/GameInit.h"

#include "game/analytics/FirebaseController.h"
#include "game/data/GameUtils.Rules.h"
#include "game/map/APILevelSupport.h"

REGISTER(GameInit)

void GameInit::OnStart() {
	if (GameUtils::HasInternet() && !APILevelSupport::IsFirstTimePlay() && FirebaseController::IsFirebaseReady()) {
		FirebaseController::Instance()->OnMapOpened();
	}
}
