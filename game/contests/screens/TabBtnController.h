#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

namespace EventQM {
	// Two tabs, of which the chosen one is a little larger.
	class TabBtnController : public Component {
	public:
		// 0: the first one.
		void ClickButton(int index);

	private:
		std::vector<Ref<Node>> listBtn;
		Tween tween1;
		Tween tween2;

		COMPONENT(TabBtnController, Component, listBtn)
	};
}
