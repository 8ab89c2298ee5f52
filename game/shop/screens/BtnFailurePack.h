#pragma once

#include "game/foundation/Singleton.h"

class Button;
class Text;

// The map's button for the pack of a booster that is offered after lost levels, with its countdown. It shows itself only
// while there is one.
class BtnFailurePack : public Singleton<BtnFailurePack> {
public:
	void CheckShowBtn();

private:
	Ref<Text> txtTime;
	Ref<Button> btn;

	COMPONENT(BtnFailurePack, Singleton<BtnFailurePack>, txtTime, btn)
};
