#pragma once

#include "engine/play/ScriptPlayer.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIPopWindows.h"

// "calm" in a script: whatever the map has opened by itself goes, and nothing follows.
inline void AddCalm() {
	ScriptPlayer::AddCommand("calm", "", [](ScriptPlayer::Words) -> Routine {
		PopupManager::ClearAllPopWindows();
		WorldMapUIController::Instance()->ShowCanvas();
		co_await Seconds(1);
	});
}
