#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"
#include "game/tour/WorldTourData.h"

class Button;
class Image;
class Text;
class WorldTourPlane;

// A stop on the way of the world tour's stars: how many it takes, what it brings, and a medal that fills meanwhile.
class WorldTourProgressItem : public Component {
public:
	// The place among the stops, and among the rewards. The start has none before it.
	void Init(const WorldTourRewardData& reward, int stop, int claimIndex, const WorldTourRewardData* previous);
	void SetDone();
	void SetNormal();
	// A star has just been won on the way to it.
	void OnPlayAnimCircle();
	void OnClickBtnStar();
	void OnClickBtnGift();
	void SetActivePlane(bool active);
	void ResetPlane();

	Ref<WorldTourPlane> airPlane;
	Ref<Button> btnGift;

protected:
	void OnCreate() override;

private:
	void GiftInit();
	void SetIconGiftBox(int index);
	void ShowGift();
	void ShowBubble(Button* button);

	WorldTourRewardData data;
	int prevStar = 0; // of the stop before it
	int claim_index = 0;
	Tween tweener;

	Ref<Node> animFillFx;
	Ref<Node> animFx;
	Ref<Image> imgCircleAmount;
	Ref<Node> rect;
	Ref<Node> imgDots;
	Ref<Button> btnStar;
	Ref<Node> rootObject;
	Ref<Text> txtStar;
	Ref<Text> txtStarDis;
	Ref<Node> doneObject;
	Ref<Node> bubbleObject;
	Ref<Image> iconReward;
	std::vector<Ref<Node>> lstIconGift; // by gift_type

	COMPONENT(WorldTourProgressItem, Component, airPlane, btnGift, animFillFx, animFx, imgCircleAmount, rect, imgDots, btnStar, rootObject, txtStar,
		txtStarDis, doneObject, bubbleObject, iconReward, lstIconGift)
};
