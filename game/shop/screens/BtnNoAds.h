#pragma once

#include "engine/core/Component.h"

class Button;
class Text;

// The map's button for the offer without advertisements. It shows itself only while the offer's time runs. Its object is
// called btnNoAds: the map scrolls to that name.
class BtnNoAds : public Component {
	Ref<Button> bntNoAds;
	Ref<Text> txtTimeCoutDown;

	COMPONENT(BtnNoAds, Component, bntNoAds, txtTimeCoutDown)
};
