#include "game/tour/screens/WorldTourPlane.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/Text.h"
#include "game/tour/WorldTourManager.h"
#include "game/ui/popups/UIUtils.h"

REGISTER(WorldTourPlane)

void WorldTourPlane::UpdateStar() {
	txtStar->SetText(WorldTourManager::GetTotalStars());
}

void WorldTourPlane::MinusStar() {
	txtStar->SetText(WorldTourManager::GetTotalStars() - 1);
}

void WorldTourPlane::PlayStarAnim() {
	UIUtils::OnPlayCountAnimation(WorldTourManager::GetTotalStars() - 1, WorldTourManager::GetTotalStars(), 1, txtStar);
}

void WorldTourPlane::ScaleBubblePlane() {
	Sequence::Create().Append(Tween::Scale(imgBubble, 1.1f, 0.15f)).Append(Tween::Scale(imgBubble, 0.95f, 0.1f)).Append(Tween::Scale(imgBubble, 1, 0.1f));
}
