#include "game/shop/screens/StarterPackV2FlyItem.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/Button.h"
#include "game/map/screens/WorldMapUIController.h"

REGISTER(StarterPackV2FlyItem)

void StarterPackV2FlyItem::Fly(float delay) {
	node->SetActive(true);
	node->SetLocalScale(0.5f);
	Sequence::Create()
		.Append(Tween::Scale(node, 1.2f, 0.15f))
		.Append(Tween::Scale(node, 0.9f, 0.15f))
		.Append(Tween::Scale(node, 1, 0.15f))
		.Wait(delay)
		.OnComplete(this, &StarterPackV2FlyItem::FlyToButton);
}

// Looks for the button only now: the map's buttons glide back while the card waits.
void StarterPackV2FlyItem::FlyToButton() {
	objLight->SetActive(true);
	WorldMapUIController* map = WorldMapUIController::Instance();
	Tween::Move(node, map ? map->btnUpgrade->node->GetPosition() : Vector3(), 0.8f).OnComplete(this, &StarterPackV2FlyItem::Arrive);
}

void StarterPackV2FlyItem::Arrive() {
	node->SetActive(false);
	if (WorldMapUIController* map = WorldMapUIController::Instance()) {
		map->ScaleBtnUpgrade();
	}
}
