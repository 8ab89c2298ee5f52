#include "tests/play/skills/LessonFollower.h"

#include "engine/core/Node.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/play/TouchPoints.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/UICamera.h"
#include "game/tutorials/TutorialManager.h"
#include "game/tutorials/UIFocusHelper.h"

#include <optional>

namespace {
	constexpr float READING = 1; // seconds
	constexpr float PRESS = 0.08f;
	constexpr float LOOK = 0.2f;

	std::optional<Vector2> FindPlace() {
		std::string covered;
		if (Node* hand = ScriptPlayer::Find("UIFocusHelper/handImg")) {
			Vector2 place = UICamera::ToScreen(hand, {});
			return TouchPoints::FindTop(place) ? std::optional(place) : std::nullopt;
		}
		for (const char* name : {"UI Tutorial/btnOke", "UI Tutorial/Button Right"}) {
			if (Node* answer = ScriptPlayer::Find(name)) {
				return TouchPoints::Find(answer, covered);
			}
		}
		bool isAsked = ScriptPlayer::Find("UI Tutorial/nextGo") || ScriptPlayer::Find("UI Tutorial/nextRightGo");
		Node* bubble = isAsked ? ScriptPlayer::Find("UI Tutorial/bubble") : nullptr;
		return bubble ? TouchPoints::Find(bubble, covered) : std::nullopt;
	}

	Routine Tap(Vector2 place) {
		Pointer::Send(0, PointerPhase::Down, place);
		co_await RealSeconds(PRESS);
		Pointer::Send(0, PointerPhase::Up, place);
		co_await RealSeconds(PRESS);
	}
}

bool LessonFollower::IsTaught() {
	return UIFocusHelper::IsActiveFocus() || Gameplay::TutorialManager::IsKitchenDeaf();
}

Routine LessonFollower::Follow() {
	if (!FindPlace()) {
		co_await RealSeconds(LOOK);
		co_return;
	}
	co_await RealSeconds(READING);
	std::optional<Vector2> place = FindPlace(); // it may have moved, or gone
	if (!place) {
		co_return;
	}
	bool isTwice = ScriptPlayer::Find("UIFocusHelper/doubleClickRoot");
	co_await Tap(*place);
	if (isTwice) {
		co_await Tap(*place);
	}
	co_await RealSeconds(LOOK);
}
