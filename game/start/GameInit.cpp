#include "game/start/GameInit.h"

#include "game/analytics/FirebaseController.h"
#include "game/data/APILevelSupport.h"
#include "game/data/GameUtils.Rules.h"

REGISTER(GameInit)

void GameInit::OnStart() {
	if (GameUtils::HasInternet() && !APILevelSupport::IsFirstTimePlay() && FirebaseController::IsFirebaseReady()) {
		FirebaseController::Instance()->OnMapOpened();
	}
}
