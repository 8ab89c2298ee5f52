#pragma once

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/GameRewards.h"

// What stands on the shelves of the shop: how it comes and goes, and the marks on it.
class StoreItem : public Component {
public:
	float time_delay_show = -1; // seconds
	float time_delay_hide = 0.01f;

	// The item is hidden for time_delay_show, then it appears; again whenever it is switched on.
	virtual void SetDelayShow();
	virtual void DelayHide();

protected:
	void OnEnable() override;
	// 1: most popular, 2: best value. While the shop's sale runs, the discount is seen, and the gems that the pack has without it.
	void ShowMarks(int packageType, int discount, const GameRewards& newRewards);
	// Shows the unlimited hearts among these rewards, if there are any.
	void ShowHearts(const std::vector<GameRewardItem>& rewards);

	Ref<Node> root; // appears and leaves
	Ref<Animator> anim;
	bool firt_time_show = true; // until it has appeared once: whoever adds it calls SetDelayShow

private:
	void Appear();

	Ref<Node> highlight; // light behind what is most popular
	Ref<Node> imgPackType;
	Ref<Text> txtPackType;
	Ref<Node> imgDiscount;
	Ref<Text> txtDiscount;
	Ref<Text> txtNewReward;
	Ref<Image> imgHeart;
	Ref<Text> txtHeart;
	Tween appearing;

	COMPONENT(StoreItem, Component, root, anim, highlight, imgPackType, txtPackType, imgDiscount, txtDiscount, txtNewReward, imgHeart, txtHeart)
};
