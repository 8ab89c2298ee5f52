#include "game/map/APILevelSupport.h"

#include "game/data/DataManager.h"
#include "game/data/DataUtils.h"
#include "game/level/APIManager.h"
#include "game/map/APIItemMapSupport.h"

static std::string GetGateKey(int restId, int indexStage) {
	return std::to_string(restId) + "_" + std::to_string(indexStage);
}

bool APILevelSupport::IsFirstTimePlay() {
	if (Gameplay::APIManager::IsFinishedTutorial(TutorialEvent::None, 1, 1, 1)) {
		return false;
	}
	Log::Info(" IsFirstTimePlay true");
	return true;
}

void APILevelSupport::ResetCountUseBoost() {
	DataUtils::SetInt("cnub", 0);
}

bool APILevelSupport::CheckIsClaimGiftByStage(int restId, int indexStage) {
	return DataManager::GetDataModel()->unlockState->GetInt(GetGateKey(restId, indexStage)) == 1;
}

bool APILevelSupport::StageIsClaimGift(int restId, int level) {
	return CheckIsClaimGiftByStage(restId, APIItemMapSupport::GetIndexStageUnlockByLevel(restId, level));
}

void APILevelSupport::SetKeyClaimGiftState(int restId, int level) {
	DataManager::GetDataModel()->unlockState->SetInt(GetGateKey(restId, APIItemMapSupport::GetIndexStageUnlockByLevel(restId, level)), 1);
}
