#include "game/social/screens/TutSocialController.h"

#include "engine/ui/Button.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/data/DataManager.h"
#include "game/tutorials/TutorialMapManager.h"

REGISTER(TutSocialController)

void TutSocialController::OnCreate() {
	Base::OnCreate();
	btnFinish->onClick.Add(this, &TutSocialController::HideAllTut);
}

void TutSocialController::Show(Ref<Node> hint, const char* seenKey, const char* event) {
	DataManagerBase* seen = DataManager::GetDataModel()->tutorial.get();
	if (TutorialMapManager::CheckHasCurrentTutorial() || seen->GetInt(seenKey) != 0) {
		return;
	}
	hint->SetActive(true);
	btnFinish->node->SetActive(true);
	seen->SetInt(seenKey, 1);
	GameAnalyticManager::TrackEvent(event);
}

void TutSocialController::HideAllTut() {
	for (const Ref<Node>& hint : {tutJoinTeam, tutCreatTeam, tutTopTeam, tutFB, tutFBConnect, tutChat, tutMyTeam}) {
		hint->SetActive(false);
	}
	btnFinish->node->SetActive(false);
}
