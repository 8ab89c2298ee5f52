#include "game/contests/screens/EffectGameLoseEvent.h"

#include "engine/core/Node.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/Canvas.h"

REGISTER(EffectGameLoseEvent)

static void PopResult(Node* part) {
	part->SetActive(true);
	part->SetLocalScale({0.5f, 0.5f, 1});
	Sequence::Create().Append(Tween::Scale(part, {1.1f, 1.1f, 1}, 0.2f)).Append(Tween::Scale(part, {0.95f, 0.95f, 1}, 0.1f))
		.Append(Tween::Scale(part, {1.05f, 1.05f, 1}, 0.1f)).Append(Tween::Scale(part, {1, 1, 1}, 0.1f));
}

void EffectGameLoseEvent::StartAnimation() {
	canvasGroup->SetAlpha(0.2f);
	Tween::Fade(canvasGroup, 1, 0.4f);
	PopResult(objPanelMid);
	float delay = 0;
	for (Ref<Node> part : {objCongrat, btnGreat, btnRetry}) {
		part->SetActive(false);
		Tween::DelayedCall(delay += 0.5f, {part.Get(), [part] { PopResult(part); }});
	}
}
