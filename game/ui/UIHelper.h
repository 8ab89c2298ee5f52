#pragma once

#include "engine/core/Component.h"

#include <vector>

class Button;
namespace EventQM {
	class ItemScaleSimple;
}

// A help panel whose lines pop in one after the other. It can be closed once all are there.
class UIHelper : public Component {
public:
	void Show();
	void Hide();

private:
	Ref<Button> btnClose;
	std::vector<Ref<EventQM::ItemScaleSimple>> listObjShow;

	COMPONENT(UIHelper, Component, btnClose, listObjShow)
};
