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
		// Makes the card as large as the recipes that it shows.
		void Fit();

	protected:
		void OnUpdate() override;
		void OnDisable() override;

	private:
		float margin = 0;

		COMPONENT(UIMenuParams, Component, items, margin)
	};
}
