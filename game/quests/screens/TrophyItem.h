#pragma once

#include "engine/core/Component.h"
#include "engine/ui/PointerEvent.h"

class Image;
class Text;
struct ModelTrophy;

// A trophy in its niche, or its shadow. Touched, it tells what it is for.
class TrophyItem : public Component, public TakesPress {
public:
	void InitUI(const ModelTrophy& trophy, int count);
	void OnPointerDown(const PointerEvent& event) override;

private:
	int idCup = 0;

	Ref<Image> imgBg;
	Ref<Image> imgCup;
	Ref<Node> iconInfor; // before it is won
	Ref<Text> txtNumCup;
	COMPONENT(TrophyItem, Component, imgBg, imgCup, iconInfor, txtNumCup)
};
