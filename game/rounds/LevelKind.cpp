#include "game/level/LevelKind.h"

#include "game/data/APILevelSupport.h"
#include "game/level/GameplayManager.h"
#include "game/seasons/SpecialEventManager.h"
#include "game/tour/WorldTourManager.h"

using EventSP::SpecialEventManager;
using Gameplay::GameplayManager;

LevelKind GetLevelKind() {
	if (GameplayManager::IsEndless) {
		return LevelKind::Endless;
	}
	if (SpecialEventManager::IsPlaySpecialEvent()) {
		return LevelKind::Card;
	}
	if (WorldTourManager::isPlaying) {
		return LevelKind::Tour;
	}
	return APILevelSupport::IsLevelReplay() ? LevelKind::Replay : LevelKind::Map;
}

int GetPageAfterLevel() {
	return pageBeforeEvent != 0 ? pageBeforeEvent : GameplayManager::CurrentRestaurant;
}

void ClearOtherLevelKinds(LevelKind kind) {
	if (kind != LevelKind::Endless) {
		GameplayManager::IsEndless = false;
	}
	if (kind != LevelKind::Card) {
		SpecialEventManager::ResetCacheSpecialEvent();
	}
	if (kind != LevelKind::Tour) {
		WorldTourManager::ResetVariables();
	}
	if (kind != LevelKind::Replay) {
		APILevelSupport::SetLevelReplay(-1);
	}
	if (kind == LevelKind::Map || kind == LevelKind::Replay) {
		pageBeforeEvent = 0;
	}
}
