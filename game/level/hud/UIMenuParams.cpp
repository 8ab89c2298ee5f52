#include "game/level/hud/UIMenuParams.h"

#include "engine/core/Node.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Keys.h"
#include "engine/ui/Layout.h"
#include "game/tutorials/TutorialManager.h"

#include <algorithm>

namespace Gameplay {
	REGISTER(UIMenuParams)

	void UIMenuParams::OnEnable() {
		LeaveOutUnknown();
		FitToScreen();
	}

	// Recipes of later levels take no room, nor does a column without any. UIManager::UpdateMenu has made them transparent.
	void UIMenuParams::LeaveOutUnknown() {
		for (const MenuItemUnlock& item : items) {
			item.canvasGroup->node->SetActive(item.canvasGroup->GetAlpha() > 0);
		}
		for (Node* column : node->GetChildren()) {
			column->SetActive(std::ranges::any_of(column->GetChildren(), &Node::IsActive));
		}
	}

	// Many recipes are wider than a tablet.
	void UIMenuParams::FitToScreen() {
		constexpr float EDGE = 24;
		Layout::Rebuild(node);
		Vector2 size = node->GetSize();
		Vector2 room = node->GetParent()->GetSize() - Vector2(EDGE, EDGE) * 2;
		node->SetLocalScale(std::min({1.f, room.x / size.x, room.y / size.y}));
	}

	// A lesson waits until the player lets the card go. When nobody holds it open, the lesson itself did that, and goes on.
	void UIMenuParams::OnUpdate() {
		if (!Keys::IsAnyHeld()) {
			TutorialManager::OnCloseMenu();
		}
	}

	// Letting go of the button hides the card before its next update, so that one can't tell.
	void UIMenuParams::OnDisable() {
		TutorialManager::OnCloseMenu();
	}
}
