/*
 * Plays a chest's animations by name and turns the skeleton's events into callbacks. Event
 * compares the event's name with the configured ones and runs the matching action. The actions for
 * growing and jumping are used up by their event, while the reward action stays for the next
 * opening.
 */
#include "game/ui/effects/ChestAnimation.h"

#include <utility>

REGISTER(ChestAnimation)

void ChestAnimation::SetShowRewardAction(Action<> action) {
	onShowRewardAction = std::move(action);
}

void ChestAnimation::SetEndScaleAction(Action<> action) {
	onEndScaleAction = std::move(action);
}

void ChestAnimation::SetSkin(ChestType type) {
	SetSkin(type == ChestType::Special ? strSpecialSkin : strNormalSkin);
}

void ChestAnimation::PlayClip(const std::string& name, bool loop, float timeScale) {
	if (!name.empty()) {
		SetTimeScale(timeScale);
		SetAnimation(name, loop);
	}
}

void ChestAnimation::PlayScale() {
	PlayClip(strScale, false, 0.8f);
}

void ChestAnimation::PlayIdle() {
	PlayClip(strIdle, true);
}

void ChestAnimation::PlayIdleJump() {
	PlayClip(strIdleJump, true);
}

void ChestAnimation::PlayOpen() {
	PlayClip(strOpen, false);
}

void ChestAnimation::Event(TrackEntry& entry, const SkeletonEvent& event) {
	Base::Event(entry, event);
	if (event.name == strShowRewardEvent) {
		onShowRewardAction();
	} else if (event.name == strEndScaleEvent) {
		// The field is emptied before the action runs, so a new action set from inside it is kept
		// for the next event.
		std::exchange(onEndScaleAction, {})();
	} else if (event.name == strEndJumpEvent) {
		std::exchange(onEndJumpAction, {})();
	}
}

// --- nothing calls these yet ---

void ChestAnimation::PlayIdleJump(Action<> onJumpAction) {
	PlayClip(strIdleJump, false);
	// Without a clip the action isn't stored; it would wait and run after some later jump.
	if (!strIdleJump.empty() && onJumpAction) {
		onEndJumpAction = std::move(onJumpAction);
	}
}

void ChestAnimation::PlayOpen(Action<> onCompleted) {
	PlayClip(strScale, false);
	if (!strScale.empty() && onCompleted) {
		onEndScaleAction = std::move(onCompleted);
	}
}
