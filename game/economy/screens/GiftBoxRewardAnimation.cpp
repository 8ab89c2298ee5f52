#include "game/economy/screens/GiftBoxRewardAnimation.h"

REGISTER(GiftBoxRewardAnimation)

void GiftBoxRewardAnimation::Play(GiftBoxType type, const std::string& name, const std::string& name2, bool loop) {
	look = type;
	SetSkin(type == GiftBoxType::Type2 ? strSkin2 : strSkin);
	SetAnimation(type == GiftBoxType::Type2 ? name2 : name, loop);
}

void GiftBoxRewardAnimation::PlayIdleAnim(GiftBoxType type) {
	Play(type, strIdle, strIdle2, true);
}

void GiftBoxRewardAnimation::PlayOpenAnim(GiftBoxType type) {
	Play(type, strOpen, strOpen2, false);
}

void GiftBoxRewardAnimation::PlayOpenCompletedAnim(GiftBoxType type) {
	Play(type, strOpenCompleted, strOpenCompleted2, true);
}

void GiftBoxRewardAnimation::PlayHideAnim(GiftBoxType type) {
	Play(type, strHide, strHide2, false);
}

void GiftBoxRewardAnimation::Event(TrackEntry& entry, const SkeletonEvent& event) {
	Base::Event(entry, event);
	if (event.name == eventScaleEnd) {
		endScaleEventAction();
	} else if (event.name == eventShowReward) {
		showRewardAction();
	} else if (event.name == eventOpenEnd) {
		endOpenEventAction();
		PlayOpenCompletedAnim(look);
	}
}

// --- nothing calls these yet ---

void GiftBoxRewardAnimation::PlayScaleAnim(GiftBoxType type) {
	Play(type, strScale, strScale2, false);
}
