#pragma once

#include "engine/core/Component.h"
#include "engine/ui/Image.h"

class Text;

// One stage of a level in its goal popup, as a star: passed, offered now, or still ahead.
class ItemStarLevel : public Component {
public:
	int tier = 1; // the stage that it stands for

	// indexTier: the stage that is offered. levelReplay: -1 unless the level is played again.
	void SetUI(int indexRes, int indexLevel, int indexTier, int levelReplay);

private:
	struct Look {
		Sprite* star;
		Sprite* frame;
		Sprite* goal;
		Color outline;
	};
	void Show(const Look& look);

	Ref<Sprite> sprStarDone;
	Ref<Sprite> sprStarCurrent;
	Ref<Sprite> sprStarLock;
	Ref<Sprite> sprKhungDone; // frames
	Ref<Sprite> sprKhungCurrent;
	Ref<Sprite> sprKhungLock;
	Ref<Sprite> sprGoalPass;
	Ref<Sprite> sprGoalCurrent;
	Ref<Sprite> sprGoalNext;
	Color outlineLevelPass;
	Color outlineLevelCurrent;
	Color outlineLevelNext;
	Ref<Image> iconStar;
	Ref<Image> iconKhung;
	Ref<Image> imgGoal;
	Ref<Node> iconkey;
	Ref<Node> iconlock;
	Ref<Text> txtTier;
	Ref<Text> txtTierGoal;
	Ref<Text> txtLevelType;

	COMPONENT(ItemStarLevel, Component, tier, sprStarDone, sprStarCurrent, sprStarLock, sprKhungDone, sprKhungCurrent, sprKhungLock, sprGoalPass,
		sprGoalCurrent, sprGoalNext, outlineLevelPass, outlineLevelCurrent, outlineLevelNext, iconStar, iconKhung, imgGoal, iconkey, iconlock, txtTier,
		txtTierGoal, txtLevelType)
};
