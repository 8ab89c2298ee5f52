#pragma once

#include "engine/core/Component.h"
#include "engine/ui/Image.h"

class Text;

namespace Gameplay {
	struct GameplayDataRow;
}

// The list in the offers to go on that tells how far the level got: the goal, and each condition with its mark.
class UIGameIsFinish : public Component {
public:
	void ShowCondition(const Gameplay::GameplayDataRow& gamePlayDataRow);
	// Only the goal's picture and "12/30". isFinish is the goal's code in the levels' data.
	void SetData(int isFinish, int winScore);

private:
	Ref<Text> txtGoal;
	Ref<Sprite> iconDone;
	Ref<Sprite> iconError;
	Ref<Node> iconBurn;
	Ref<Node> iconCusLeave;
	Ref<Node> iconTrash;
	Ref<Image> iconDoneBurn;
	Ref<Image> iconDoneCus;
	Ref<Image> iconDoneTrash;
	Ref<Image> iconDoneGoal;
	Ref<Image> imgTypeLevel;

	COMPONENT(UIGameIsFinish, Component, txtGoal, iconDone, iconError, iconBurn, iconCusLeave, iconTrash, iconDoneBurn, iconDoneCus, iconDoneTrash,
		iconDoneGoal, imgTypeLevel)
};
