// Levels, keys and what follows from them.

#include "game/map/APIItemMapSupport.h"
#include "game/map/APILevelSupport.h"

// --- the level to play next ---

void APILevelSupport::GetListLevelRecoment() {}
void APILevelSupport::ClickButtonPlayMap(int) {}
void APILevelSupport::TrackingShowLevelGoal() {}
void APIItemMapSupport::OpenLevelGoal(int, int) {}

// Returned by value, so there is no null to test. A default LevelConfigure stands for every level
// number, and the old variant below behaves alike.
LevelConfigure APILevelSupport::GetRealDataLevelReplayNew(const ItemMapConfigure&, int) {
	return {};
}

LevelConfigure APILevelSupport::GetRealDataLevelReplayOld(const ItemMapConfigure&, int) {
	return {};
}

bool APILevelSupport::IsCompleteAllLevels(int) {
	return false;
}

// The sense is negative: false means that replay is not disabled.
bool APILevelSupport::DisableReplayRest(int) {
	return false;
}

bool APILevelSupport::CheckShowIconNew(int, int) {
	return false;
}

// --- gates and keys ---

int APIItemMapSupport::GetLevelShowByKey(int) {
	return 0;
}

bool APIItemMapSupport::IsInPreviousLastState(int) {
	return false;
}

// Null for any combination of the three numbers, so check the row before reading a field.
const Gameplay::GameplayDataRow* APIItemMapSupport::GetGamePlayDataRow(int, int, int) {
	return nullptr;
}

// An empty optional says that no level has a key, which a default LevelConfigure could not
// express.
std::optional<LevelConfigure> APIItemMapSupport::GetMinLevelHasKey(int, int) {
	return {};
}

void APIItemMapSupport::RecheckAllRestKey() {}
void APIItemMapSupport::RecheckKeyForRest(const ItemMapConfigure&) {}
void APIItemMapSupport::FixDataKeyAndStage(int) {}
void APIItemMapSupport::GetMaxMapPlay() {}

// --- what the map asks and reminds of ---

bool APIItemMapSupport::CanShowRatePopup3() {
	return false;
}

bool APIItemMapSupport::CheckShowPopupUpgrade() {
	return false;
}

bool APIItemMapSupport::CheckShowStarterPack() {
	return false;
}

void APIItemMapSupport::CountShowUpgradePopup() {}

// Nobody is asked for a name yet.
void APILevelSupport::ShowPopupProfile(Action<> onHide) {
	onHide();
}
