#include "game/level/hud/UIMenuParams.h"

#include "engine/core/Node.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Keys.h"
#include "game/tutorials/TutorialManager.h"

#include <algorithm>

namespace Gameplay {
	REGISTER(UIMenuParams)

	void UIMenuParams::Fit() {
		Vector2 size;
		for (const MenuItemUnlock& item : items) {
			if (item.canvasGroup->GetAlpha() > 0) {
				const Node* recipe = item.canvasGroup->node;
				Vector2 corner = recipe->GetAnchoredPosition(); // from the card's upper left one
				size.x = std::max(size.x, corner.x + recipe->GetSize().x);
				size.y = std::max(size.y, recipe->GetSize().y - corner.y);
			}
		}
		node->SetSize(size + Vector2(margin, margin));
	}

	// Lessons wait for the player to put the card away. One that opened it by itself goes on once nothing is held.
	void UIMenuParams::OnUpdate() {
		if (!Keys::IsAnyHeld()) {
			TutorialManager::OnCloseMenu();
		}
	}

	// The touch that ends hides the card before its next update, and another finger may stay where it is.
	void UIMenuParams::OnDisable() {
		TutorialManager::OnCloseMenu();
	}
}
