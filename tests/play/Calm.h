#pragma once

#include "engine/core/Time.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/ui/Button.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIPopWindows.h"

// For scripts on the map, which opens one thing after the other by itself. "calm": all of it goes, and nothing follows.
// "close_until POPUP": whatever comes before that one is closed.
inline void AddCalm() {
	ScriptPlayer::AddCommand("calm", "", [](ScriptPlayer::Words) -> Routine {
		PopupManager::ClearAllPopWindows();
		WorldMapUIController::Instance()->ShowCanvas();
		co_await Seconds(1);
	});
	ScriptPlayer::AddCommand("close_until POPUP", "", [](ScriptPlayer::Words words) -> Routine {
		for (double end = Time::real + 60; !ScriptPlayer::Find(words[1]) && Time::real < end;) {
			if (Node* button = ScriptPlayer::Find("btnClose")) {
				button->Get<Button>()->Click();
			}
			co_await RealSeconds(1);
		}
	});
}
