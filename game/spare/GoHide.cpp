/*
 * Keeps a list of the enabled objects and slides those with a matching tag off their place or back
 * to it. GoAll picks the objects and the moment, and Go moves a single one along its own
 * direction.
 */
#include "game/spare/GoHide.h"

#include "engine/core/Node.h"
#include "engine/values/Strings.h"

namespace MapSupporter {
	REGISTER(GoHide)

	// All that are switched on, the first one first.
	static std::vector<GoHide*> all;

	void GoHide::OnEnable() {
		all.push_back(this);
	}

	void GoHide::OnDisable() {
		std::erase(all, this);
	}

	void GoHide::GoAll(const std::string& tag, bool isHide, float delay, Action<> onDone) {
		Action<> go([tag, isHide] {
			// Goes through a copy, so an object that is switched on or off meanwhile can't upset
			// the loop.
			for (GoHide* one : std::vector(all)) {
				// This is a plain text search: "top" finds "hud,top", but also "stop".
				if (!one->theTags.empty() && Strings::Contains(one->theTags, tag)) {
					one->Go(isHide);
				}
			}
		});
		if (delay > 0) {
			Glissa::delayedCall(delay, isHide ? onDone : go);
		}
		if (isHide || delay <= 0) {
			go();
		}
	}

	void GoHide::Go(bool isHide) {
		// A second hide would otherwise take the shifted position for the original one.
		if (IsHiding == isHide) {
			return;
		}
		IsHiding = isHide;
		lean.Kill();
		if (isHide) {
			OriginalPos = node->GetPosition();
		}
		// An object at x 300 that hides to the right by 216 goes to 516. Coming back, way is 0 and
		// the target is 300 again.
		float way = isHide ? hideDistance : 0;
		switch (defaultNavigation) {
			case Navigation::Right: lean = Glissa::moveX(node, OriginalPos.x + way, hideTime); break;
			case Navigation::Left: lean = Glissa::moveX(node, OriginalPos.x - way, hideTime); break;
			case Navigation::Up: lean = Glissa::moveY(node, OriginalPos.y + way, hideTime); break;
			case Navigation::Down: lean = Glissa::moveY(node, OriginalPos.y - way, hideTime); break;
			case Navigation::None: Log::Error("not implemented: None"); return;
		}
		lean.setEaseSpring();
	}
}
