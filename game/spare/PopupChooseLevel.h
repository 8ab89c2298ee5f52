#pragma once

#include "engine/motion/Tween.h"
#include "game/map/screens/ScrollPopupLevel.h"

// All levels of the current restaurant on an arc.
class ScrollPopupChooseLevel : public ScrollPopupLevel {
public:
	void OnChangeRestaurant();

protected:
	void OnStart() override;
	int CountLevels() const override;
	void InitItem(Node* item, int index) override;
	void ShowScale(Node* item, float scale, float distance) override;

private:
	COMPONENT(ScrollPopupChooseLevel, ScrollPopupLevel)
};

// The panel around them, which slides in from below.
class PopupChooseLevel : public Component {
public:
	void ShowPopupChooseLevel();
	void HidePopupChooseLevel();

private:
	void OnShown();

	Ref<ScrollPopupChooseLevel> levels;
	Tween tweentShow;
	Tween tweentHide;

	COMPONENT(PopupChooseLevel, Component, levels)
};
