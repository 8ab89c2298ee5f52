#include "game/tour/screens/WorldTourPlane.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/Text.h"
#include "game/data/DataManager.h"
#include "game/tour/DataWorldTourProgress.h"
#include "game/ui/popups/UIUtils.h"

REGISTER(WorldTourPlane)

static int GetStars() {
	return DataManager::Get<DataWorldTourProgress>()->GetTotalStars();
}

void WorldTourPlane::UpdateStar() {
	txtStar->SetText(GetStars());
}

void WorldTourPlane::MinusStar() {
	txtStar->SetText(GetStars() - 1);
}

void WorldTourPlane::PlayStarAnim() {
	UIUtils::OnPlayCountAnimation(GetStars() - 1, GetStars(), 1, txtStar);
}

void WorldTourPlane::ScaleBubblePlane() {
	Sequence::Create().Append(Tween::Scale(imgBubble, 1.1f, 0.15f)).Append(Tween::Scale(imgBubble, 0.95f, 0.1f)).Append(Tween::Scale(imgBubble, 1, 0.1f));
}
