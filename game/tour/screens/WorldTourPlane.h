#pragma once

#include "engine/core/Component.h"

class Text;

// The plane in the row of the world tour's gifts. A bubble above it shows how many stars the player has won.
class WorldTourPlane : public Component {
public:
	void UpdateStar();
	// Shows one star less, since the newest is still flying there.
	void MinusStar();
	void PlayStarAnim();
	void ScaleBubblePlane();

	Ref<Node> imgBubble; // where stars fly to

private:
	Ref<Text> txtStar;

	COMPONENT(WorldTourPlane, Component, imgBubble, txtStar)
};
