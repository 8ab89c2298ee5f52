/*
 * Hides a line, shows it after a delay and lets it swell to 1.15 before it settles at 1. The
 * waiting call is kept in tween, so that OnEnable can end it.
 */
#include "game/ui/effects/ItemScaleSimple.h"

#include "engine/core/Node.h"
#include "engine/motion/Sequence.h"

namespace EventQM {
	REGISTER(ItemScaleSimple)

	void ItemScaleSimple::RunFx(float timeDelayShow) {
		node->SetActive(false);
		tween = Tween::DelayedCall(timeDelayShow, this, &ItemScaleSimple::Show);
	}

	void ItemScaleSimple::Show() {
		node->SetActive(true);
		Sequence::Create().Append(Tween::Scale(node, {1.15f, 1.15f, 1}, 0.35f)).Append(Tween::Scale(node, {1, 1, 1}, 0.2f));
	}

	void ItemScaleSimple::OnEnable() {
		tween.Kill();
	}
}
