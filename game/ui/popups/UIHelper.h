#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

class Button;
namespace EventQM {
	class ItemScaleSimple;
}

// A help panel whose lines pop in one after the other. It can be closed once all are there.
class UIHelper : public Component {
public:
	Action<> hideCallBack; // it was closed
	void Show();
	void Hide();

private:
	void LetClose();

	Ref<Button> btnClose;
	std::vector<Ref<EventQM::ItemScaleSimple>> listObjShow;
	Tween closing; // the call that lets it be closed

	COMPONENT(UIHelper, Component, btnClose, listObjShow)
};
