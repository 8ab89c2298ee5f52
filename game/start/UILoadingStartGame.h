#pragma once

#include "engine/core/Component.h"

class Image;
class Node;
class Text;

// The splash's small progress bar. It only pretends: it runs up to a part and stops there, until the next scene comes.
class UILoadingStartGame : public Component {
public:
	// Starts again from where it is.
	void LoadingFake();

protected:
	void OnEnable() override;

private:
	Routine Fill();
	void ShowFill(float fill);

	int percent = 40;      // where it stops
	float speedLoad = 2.0f; // parts of the whole bar in a second
	Ref<Text> txtProgress;
	Ref<Image> imgProgress;
	Ref<Node> imgProgressRight; // sits on the bar's end
	float percentCurrent = 0;
	RoutineHandle filling;

	COMPONENT(UILoadingStartGame, Component, percent, speedLoad, txtProgress, imgProgress, imgProgressRight)
};
