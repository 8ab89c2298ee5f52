#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"
#include "game/tour/WorldTourData.h"

class Button;
class Image;
class Text;
class WorldTourPlane;

// A gift in the world tour's row: the stars that it takes, what it brings, and a medal that fills with the player's stars.
class WorldTourProgressItem : public Component {
public:
	// stop: the place in the row; claimIndex: the number under which its claim is noted; previous: the reward before it, null for the first.
	void Init(const WorldTourRewardData& reward, int stop, int claimIndex, const WorldTourRewardData* previous);
	void SetDone();
	void SetNormal();
	// Fills the medal by the star that was just won.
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
	int prevStar = 0; // the stars that the gift before it takes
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
