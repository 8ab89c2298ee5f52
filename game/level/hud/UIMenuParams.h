#pragma once

#include "engine/core/Component.h"

class CanvasGroup;

namespace Gameplay {
	// The card with a restaurant's recipes. Each shows from its level on.
	class UIMenuParams : public Component {
	public:
		struct MenuItemUnlock {
			Ref<CanvasGroup> canvasGroup;
			int level = 1;
			int stage = 1;
			RECORD(canvasGroup, level, stage)
		};
		std::vector<MenuItemUnlock> items;

	protected:
		void OnEnable() override;
		void OnUpdate() override;
		void OnDisable() override;

	private:
		void LeaveOutUnknown();
		void FitToScreen();

		COMPONENT(UIMenuParams, Component, items)
	};
}
