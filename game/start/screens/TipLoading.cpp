#include "game/start/screens/TipLoading.h"

#include "engine/ui/Text.h"
#include "engine/values/Random.h"
#include "game/data/APILevelSupport.h"
#include "game/data/DataManager.h"
#include "game/ui/screens/LoadingController.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(TipLoading)

void TipLoading::OnEnable() {
	txtTip->SetText("");
	StartRoutine(ShowTip());
}

// The stores tell whether the player is new. They are made a moment after this. Others get all tips, also those for beginners.
Routine TipLoading::ShowTip() {
	co_await Until(DataManager::IsInstanced);
	int number = APILevelSupport::IsFirstTimePlay() ? Random::Range(31, 36) : Random::Range(1, 44);
	I18nExtension::SetTextI18n(txtTip, LoadingController::GetTip(number));
}
