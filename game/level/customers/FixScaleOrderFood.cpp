#include "game/level/customers/FixScaleOrderFood.h"

#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "game/level/GameplayManager.h"

#include <algorithm>

namespace Gameplay {
	REGISTER(FixScaleOrderFood)

	// Dishes of the first restaurants are drawn larger than their places.
	static bool HasLargeDishes(int restaurant) {
		return restaurant >= 1 && restaurant <= 31 && restaurant != 16 && restaurant != 30;
	}

	void FixScaleOrderFood::OnEnable() {
		bool isLarge = HasLargeDishes(GameplayManager::CurrentRestaurant);
		float scale = isLarge ? 0.9f : 1;
		float spacing = isLarge ? 25 : 0;
		itemsFood->SetLocalScale({scale, scale, 1});
		verticalLayout->SetSpacing(spacing);

		const auto& slots = itemsFood->GetChildren();
		int count = int(std::count_if(slots.begin(), slots.end(), [](Node* slot) { return slot->IsActive(); }));
		if (count > 0) {
			float height = slots.front()->GetSize().y;
			Vector2 size = imgBubble->node->GetSize();
			imgBubble->node->SetSize({size.x, margin + scale * (float(count) * height + float(count - 1) * spacing)});
		}
	}
}
