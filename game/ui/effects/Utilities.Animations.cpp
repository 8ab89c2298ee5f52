/*
 * Starts scale tweens on a node and leaves them running. Press and punch return to the scale they
 * found through one ping-pong loop.
 */
#include "game/ui/effects/Utilities.Animations.h"

#include "engine/core/Node.h"

namespace QuillBarrow {
	void Utilities::PressEffect(Node* go, bool skipIfTweening, int scalePercent, float time) {
		// A press during a tween would take the half-shrunken scale as the one to come back to,
		// hence skipIfTweening.
		if (!go || time <= 0 || scalePercent <= 0 || (skipIfTweening && Glissa::isTweening(go))) {
			return;
		}
		Glissa::scale(go, go->GetLocalScale() * (float(scalePercent) / 100), time)->setLoopPingPong(1);
	}

	GlissaDescr Utilities::GlissaPunch(Node* go, float multi, float time) {
		return Glissa::scale(go, go->GetLocalScale() * multi, time)->setEaseSpring()->setLoopPingPong(1);
	}

	static bool IsFlat(Vector3 scale) {
		return scale.x == 0 || scale.y == 0;
	}

	void Utilities::ActiveAnimation(Node* go, bool active, Action<> onComplete, Vector3 activeScale, float time) {
		if (!go) {
			return;
		}
		if (!active) {
			Glissa::scale(go, {0, 0, 0}, time)->setOnComplete(onComplete);
			return;
		}
		// Read before the scale is set to 0, or the node's own size would be lost.
		Vector3 scale = IsFlat(activeScale) ? go->GetLocalScale() : activeScale;
		go->SetLocalScale(0);
		go->SetActive(true);
		Glissa::scale(go, scale, time)->setEaseSpring()->setOnComplete(onComplete);
	}
}
