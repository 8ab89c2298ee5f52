#include "game/seasons/screens/IngredientFlyItem.h"

#include "engine/core/Node.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/map/screens/WorldMapUIController.h"

namespace EventCL {
	REGISTER(IngredientFlyItem)

	void IngredientFlyItem::Show(float timeDelayShow, float timeDelayFly, Sprite* sprLoad) {
		if (sprLoad) {
			imgIcon->SetSprite(sprLoad);
		}
		objLight->SetActive(false);
		node->SetLocalScale(0);
		StartRoutine(Fly(timeDelayShow, timeDelayFly));
	}

	Routine IngredientFlyItem::Fly(float timeDelayShow, float timeDelayFly) {
		constexpr float STEP = 0.15f;
		co_await RealSeconds(timeDelayShow);
		node->SetLocalScale(0.5f);
		co_await Sequence::Create().Append(Tween::Scale(node, 1.2f, STEP)).Append(Tween::Scale(node, 0.9f, STEP)).Append(Tween::Scale(node, 1, STEP));
		co_await RealSeconds(timeDelayFly);
		objLight->SetActive(true);
		if (WorldMapUIController* map = WorldMapUIController::Instance()) {
			Tween::Scale(node, 0.5f, 0.4f);
			Tween::Move(node, map->btnBook->node->GetPosition(), 0.4f).OnComplete(this, &IngredientFlyItem::Land);
		}
	}

	void IngredientFlyItem::Land() {
		if (WorldMapUIController* map = WorldMapUIController::Instance()) {
			map->ScaleBtnBook();
		}
		node->SetActive(false);
	}
}
