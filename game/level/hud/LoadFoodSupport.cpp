#include "game/level/hud/LoadFoodSupport.h"

#include "engine/ui/Image.h"
#include "game/level/hud/CachingFoodOrder.h"

REGISTER(LoadFoodSupport)

void LoadFoodSupport::StartLoadImageFood() {
	for (const Ref<Image>& image : imgFood) {
		Sprite* sprite = image->node->IsActive() ? CachingFoodOrder::Instance()->GetSpriteFood(image->node->name) : nullptr;
		if (sprite) {
			image->SetSprite(sprite);
		}
	}
}
