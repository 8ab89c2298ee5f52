#pragma once

#include "engine/core/Component.h"

class Button;
class Text;

// The map's button for the current restaurant's starter pack, with its countdown. It is there while the pack's time runs.
class StarterPackBtn : public Component {
public:
	void Refresh();

protected:
	void OnStart() override;

private:
	void OnClickBtnStarterPack();

	Ref<Text> txtTime;

	COMPONENT(StarterPackBtn, Component, txtTime)
};
