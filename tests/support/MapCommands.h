#pragma once

#include "engine/core/Time.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/play/TouchPoints.h"
#include "engine/ui/Button.h"
#include "engine/ui/Pointer.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIPopWindows.h"

// What scripts of tests can do beyond those of players, mostly on the map, which opens one thing after the other by itself. PlayGame adds it.
inline void AddMapCommands() {
	ScriptPlayer::AddCommand("calm", "closes all that the map shows, and nothing follows", [](ScriptPlayer::Words) -> Routine {
		PopupManager::ClearAllPopWindows();
		WorldMapUIController::Instance()->ShowCanvas();
		co_await Seconds(1);
	});
	ScriptPlayer::AddCommand("close_until POPUP", "closes what comes before that one", [](ScriptPlayer::Words words) -> Routine {
		for (double end = Time::real + 60; !ScriptPlayer::Find(words[1]) && Time::real < end;) {
			if (Node* button = ScriptPlayer::Find("btnClose")) {
				button->Get<Button>()->Click();
			}
			co_await RealSeconds(1);
		}
	});
	ScriptPlayer::AddCommand("collect NAME", "takes what gifts come until it can be seen without one above it", [](ScriptPlayer::Words words) -> Routine {
		for (double end = Time::now + 60; Time::now < end; co_await Seconds(1)) {
			if (ScriptPlayer::Find("UIGameReward/btnClaim")) {
				co_await ScriptPlayer::Do("tap UIGameReward/btnClaim");
			} else if (ScriptPlayer::Find(words[1]) && !ScriptPlayer::Find("UIGameReward")) {
				co_return;
			}
		}
		throw Error("there is no " + words[1]);
	});
	ScriptPlayer::AddCommand("click NAME", "a tap that may be in vain", [](ScriptPlayer::Words words) -> Routine {
		ScriptPlayer::Find(words[1])->Get<Button>()->Click();
		co_return;
	});
	ScriptPlayer::AddCommand("tap_twice NAME", "with two fingers at once", [](ScriptPlayer::Words words) -> Routine {
		std::string covered;
		const Vector2 place = TouchPoints::Find(ScriptPlayer::Find(words[1]), covered).value();
		for (PointerPhase phase : {PointerPhase::Down, PointerPhase::Up}) {
			Pointer::Send(0, phase, place);
			Pointer::Send(1, phase, place);
			co_await RealSeconds(0.1);
		}
	});
}
