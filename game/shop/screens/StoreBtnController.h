#pragma once

#include "engine/core/Component.h"

class Node;
class Text;

// The map's button to the shop.
class StoreBtnController : public Component {
public:
	Ref<Text> txtNote;

	void SetRedDot(bool isShown);
	void HideNote();
	void PlayAnimation() {}

private:
	Ref<Node> redDot;
	Ref<Node> rectSlider; // the note slides in it
	Ref<Node> imgGift;

	COMPONENT(StoreBtnController, Component, txtNote, redDot, rectSlider, imgGift)
};
