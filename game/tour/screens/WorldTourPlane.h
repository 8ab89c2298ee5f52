#pragma once

#include "engine/core/Component.h"

class Text;

// The plane on the way of the world tour's stars, with their number in the bubble above it.
class WorldTourPlane : public Component {
public:
	void UpdateStar();
	// The number before the star that is about to arrive.
	void MinusStar();
	void PlayStarAnim();
	void ScaleBubblePlane();

	Ref<Node> imgBubble; // where stars fly to

private:
	Ref<Text> txtStar;

	COMPONENT(WorldTourPlane, Component, imgBubble, txtStar)
};
