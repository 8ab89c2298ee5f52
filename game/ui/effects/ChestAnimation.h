#pragma once

#include "game/ui/effects/ChestType.h"
#include "game/ui/popups/SetupAnimationCanvas.h"

// A reward chest that waits, jumps and opens, and says when its reward may come out.
class ChestAnimation : public Nim::Tools::SetupAnimationCanvas {
public:
	using SetupAnimationCanvas::SetSkin;

	// Runs whenever the lid is open.
	virtual void SetShowRewardAction(Action<> action);
	// Runs once, at the end of the next growing.
	virtual void SetEndScaleAction(Action<> action);
	virtual void SetSkin(ChestType type);
	virtual void PlayScale();
	virtual void PlayIdle();
	virtual void PlayIdleJump();
	virtual void PlayOpen();

	void Event(TrackEntry& entry, const SkeletonEvent& event) override;

private:
	void PlayClip(const std::string& name, bool loop, float timeScale = 1);

	// Names in the skeleton's file. An animation without a name isn't played.
	std::string strNormalSkin;
	std::string strSpecialSkin;
	std::string strIdle;
	std::string strIdleJump;
	std::string strOpen;
	std::string strScale;
	std::string strEndScaleEvent;
	std::string strEndJumpEvent;
	std::string strShowRewardEvent;

	Action<> onEndScaleAction;
	Action<> onEndJumpAction;
	Action<> onShowRewardAction;

	COMPONENT(ChestAnimation, Nim::Tools::SetupAnimationCanvas, strNormalSkin, strSpecialSkin, strIdle, strIdleJump, strOpen, strScale, strEndScaleEvent,
		strEndJumpEvent, strShowRewardEvent)

	// --- nothing calls these yet ---
public:
	// Jumps once. The action runs when it has landed.
	virtual void PlayIdleJump(Action<> onJumpAction);
	// Grows. The action runs at the end of that; it is to open the chest.
	virtual void PlayOpen(Action<> onCompleted);
};
