#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class Button;
class StarGiftBoxController;

// A gift box on the map's bar of stars.
class RewardBoxStarGift : public Component {
public:
	void Init(StarGiftBoxController* bar, int index, bool isClaimed);

protected:
	void OnStart() override;

private:
	void OnClickBtnGift();

	Ref<StarGiftBoxController> _controller;
	int _indexBox = 0;
	Ref<Button> btnGift;
	Ref<Node> objChecked;
	COMPONENT(RewardBoxStarGift, Component, btnGift, objChecked)
};
