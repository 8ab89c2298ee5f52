/*
 * Moves the clouds and grass that frame a restaurant between two fixed states: drawn together over
 * the view, or spread outwards while the background fades. SetStatusMapNormal jumps to the first,
 * RunEffectUnlock glides to the second.
 */
#include "game/spare/EffectUnlockRestaurant.h"

#include "engine/core/Node.h"
#include "engine/motion/SkeletonView.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"

REGISTER(EffectUnlockRestaurant)

void EffectUnlockRestaurant::SetStatusMapNormal() {
	cloudLeft->SetLocalPosition({-533, 298, 0});
	cloudRight->SetLocalPosition({533, 298, 0});
	grassLeft->SetLocalPosition({-397, -326, 0});
	grassRight->SetLocalPosition({400, -326, 0});
	// An earlier run without unlocking has switched the lock off, so it is switched on before its
	// idle loop starts.
	spineLock->node->SetActive(true);
	spineLock->GetState()->SetAnimation(0, "Lock_Idle", true);
	Tween::Fade(imgBg, 1, 0.1f);
}

void EffectUnlockRestaurant::RunEffectUnlock(bool isUnlock) {
	auto move = [this](Node* node, Vector3 to) { Tween::MoveLocal(node, to, timeRunEffect); };
	move(cloudLeft, {-965, 570, 0});
	move(cloudRight, {965, 570, 0});
	move(grassLeft, {-1007, -545, 0});
	move(grassRight, {1007, -545, 0});
	if (isUnlock) {
		spineLock->GetState()->SetAnimation(0, "Lock_Unlock", false);
	} else {
		spineLock->node->SetActive(false);
	}
	// The fade lasts as long as the slides, so the node is switched off only when they have had
	// their time.
	Tween::Fade(imgBg, 0, timeRunEffect).OnComplete(this, [this] { node->SetActive(false); });
}
