#pragma once

#include "game/economy/screens/GiftBoxType.h"
#include "game/ui/popups/SetupAnimationCanvas.h"

// The motions of a gift box in its two looks, and what happens at their events.
class GiftBoxRewardAnimation : public Nim::Tools::SetupAnimationCanvas {
public:
	// An animation without a name isn't played.
	void PlayIdleAnim(GiftBoxType type);
	void PlayOpenAnim(GiftBoxType type);
	void PlayOpenCompletedAnim(GiftBoxType type);
	void PlayHideAnim(GiftBoxType type);

	// Each runs whenever its event comes: the rewards may come out; the box stands open.
	virtual void SetShowRewardAction(Action<> action) { showRewardAction = std::move(action); }
	virtual void SetEndOpenEvent(Action<> action) { endOpenEventAction = std::move(action); }
	void Event(TrackEntry& entry, const SkeletonEvent& event) override;

private:
	void Play(GiftBoxType type, const std::string& name, const std::string& name2, bool loop);

	GiftBoxType look = GiftBoxType::Type1; // as it was last asked for
	// Names in the skeleton's file: those of the everyday look, then the golden one's.
	std::string strSkin;
	std::string strIdle;
	std::string strOpen;
	std::string strOpenCompleted;
	std::string strHide;
	std::string strSkin2;
	std::string strIdle2;
	std::string strOpen2;
	std::string strOpenCompleted2;
	std::string strHide2;
	std::string eventShowReward;
	std::string eventOpenEnd;

	Action<> showRewardAction;
	Action<> endOpenEventAction;

	COMPONENT(GiftBoxRewardAnimation, Nim::Tools::SetupAnimationCanvas, strSkin, strIdle, strScale, strOpen, strOpenCompleted, strHide, strSkin2, strIdle2,
		strScale2, strOpen2, strOpenCompleted2, strHide2, eventScaleEnd, eventShowReward, eventOpenEnd)

	// --- nothing calls these yet ---
public:
	// The box grows.
	void PlayScaleAnim(GiftBoxType type);
	// Runs whenever the box has grown.
	virtual void SetEndScaleEvent(Action<> action) { endScaleEventAction = std::move(action); }

private:
	// Names in the skeleton's file: the growing in both looks, and the event at its end.
	std::string strScale;
	std::string strScale2;
	std::string eventScaleEnd;
	Action<> endScaleEventAction;
};
