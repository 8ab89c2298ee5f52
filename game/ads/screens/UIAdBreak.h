#pragma once

#include "engine/core/Component.h"

class Button;
class Image;

// Covers the game where an advertisement would play, for as long as it would last. Lies above all else as long as the app runs.
class UIAdBreak : public Component {
public:
	// For so many seconds; 0 takes it away.
	void Show(float seconds);

protected:
	void OnCreate() override;

private:
	Ref<Node> screen;
	Ref<Button> btnStage; // what is advertised
	Ref<Button> btnClose;
	Ref<Image> imgTime;

	COMPONENT(UIAdBreak, Component, screen, btnStage, btnClose, imgTime)
};
