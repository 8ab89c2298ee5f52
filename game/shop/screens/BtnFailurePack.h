#pragma once

#include "engine/core/Component.h"

class Text;

// The map's button for the pack of a booster that is offered after lost levels, with its countdown. It is there while its time
// runs.
class BtnFailurePack : public Component {
public:
	void CheckShowBtn();

protected:
	void OnStart() override;

private:
	void OnClickBtn();

	Ref<Text> txtTime;

	COMPONENT(BtnFailurePack, Component, txtTime)
};
