/*
 * Offers further tweens and coroutine effects: fades, blinking, colour cycles, turns, text that
 * appears letter by letter and movement along a curve. The coroutines do one step, wait, and go
 * on; those that hold a Ref test it again after waiting, because the object may be gone by then.
 * RotateNewsEffect_CRT starts RotateToZ_CRT as a separate coroutine for each turn and learns of
 * its end through a shared flag.
 */
#include "engine/core/Time.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/values/Bezier.h"
#include "engine/values/Strings.h"
#include "game/foundation/ExceptionMan.h"
#include "game/foundation/MonoManager.h"
#include "game/foundation/Utilities.Pictures.h"
#include "game/foundation/Utilities.Values.h"
#include "game/ui/effects/Utilities.Animations.h"
#include "game/ui/popups/UIUtils.h"

#include <algorithm>
#include <cmath>

namespace ExceptionMan = GlobalQuills::ExceptionMan;

namespace QuillBarrow {
	GlissaDescr Utilities::GlissaAlpla(Image* image, float from, float to, float time) {
		if (!image || time <= 0) {
			throw Error(ExceptionMan::ConvertParamsLogToString("GlissaAlpla", "Param fail!", image ? image->node->name.c_str() : nullptr, time));
		}
		float start = from < 0 ? image->GetColor().a : from;
		return Glissa::value(image->node, {image, [image](float alpha) { SetAlpha(image, alpha); }}, start, to, time);
	}

	void Utilities::ActiveAnimation2(Node* go, bool active, Action<> onComplete, Vector3, float time) {
		if (!go) {
			return;
		}
		if (!active) {
			go->SetLocalScale(1);
			Tween::Scale(go, 0.96f, 0.2f).OnComplete(onComplete);
			return;
		}
		// Set before the object becomes active, so that it doesn't flash up at its old size.
		go->SetLocalScale(0);
		go->SetActive(true);
		auto* group = UIUtils::GetOrCreateComponent<CanvasGroup>(go);
		group->SetAlpha(0);
		// The growth follows the fade and each takes the full time, so with 0.2 onComplete runs
		// after about 0.4 seconds.
		Sequence::Create().Append(Tween::Fade(group, 1, time)).Append(Tween::Scale(go, 1, time).OnComplete(onComplete));
	}

	template <class Target, class Show>
	static Routine Twinkle(Ref<Target> target, float interval, int times, Show show) {
		// Each round hides and then shows, for one interval each: 5 rounds of 0.05 take about half
		// a second. An interval of 0 or less does nothing at all.
		for (int i = 0; i < times && interval > 0 && target; i++) {
			show(*target, false);
			co_await Seconds(interval);
			if (!target) {
				co_return;
			}
			show(*target, true);
			co_await Seconds(interval);
		}
	}

	Routine Utilities::Twinkle_CRT(Ref<Node> target, float interval, int times) {
		return Twinkle(target, interval, times, [](Node& node, bool isShown) { node.SetActive(isShown); });
	}

	Routine Utilities::Twinkle_CRT(Ref<Image> target, float interval, int times) {
		return Twinkle(target, interval, times, [](Image& image, bool isShown) { image.SetEnabled(isShown); });
	}

	Routine Utilities::LerpColors_CRT(std::vector<Color> colors, float lerpStep, float stepTime, Action<Color> callback) {
		if (colors.empty()) {
			throw Error("Colors are null.");
		}
		if (lerpStep <= 0 || lerpStep >= 1) {
			throw Error("lerpStep is invalid (must > 0 and < 1): " + ToText(lerpStep));
		}
		if (stepTime <= 0) {
			throw Error("stepTime is <= 0: " + ToText(stepTime));
		}
		if (!callback) {
			throw Error("Callback is null.");
		}
		float fraction = 0;
		for (size_t i = 0;;) {
			callback(Lerp(colors[i % colors.size()], colors[(i + 1) % colors.size()], fraction));
			// The cap makes the exact comparison with 1 reliable. With a step of 0.4 the fractions
			// are 0, 0.4 and 0.8; then the next pair begins at 0, which shows its first colour
			// once and not twice.
			fraction = std::min(fraction + lerpStep, 1.0f);
			if (fraction == 1) {
				i++;
				fraction = 0;
			}
			co_await Seconds(stepTime);
		}
	}

	Routine Utilities::RotateToZ_CRT(Ref<Node> transform, int to, int step, Action<> done) {
		int target = int(Angle360(float(to)));
		// Compares whole degrees; rounding can yield 360, which the remainder turns into 0. A step
		// that misses the target keeps turning: from 0 in steps of 20, it passes 80 and 100 but
		// never meets 90.
		while (transform && int(std::nearbyint(Angle360(transform->GetRotation()))) % 360 != target) {
			transform->SetRotation(transform->GetRotation() + float(step));
			co_await NextFrame();
		}
		if (transform) {
			done();
		}
	}

	Routine Utilities::RotateNewsEffect_CRT(Ref<Node> transform, int startAngle, int step, int dec, Action<> done) {
		// Divisibility makes every turning point a multiple of step, so RotateToZ_CRT can meet it,
		// provided the object starts at such a multiple too. With startAngle 30, dec 10 and step 5
		// it turns to -30, 30, -20, 20, -10, 10 and finally 0.
		if (!transform || dec == 0 || step == 0 || startAngle % dec != 0 || dec % step != 0) {
			throw Error("invalid params" + Format(" | {0} | {1} | {2} | {3}", transform ? transform->name : "null", startAngle, dec, step));
		}
		for (int angle = startAngle;; angle -= dec) {
			auto isThere = std::make_shared<bool>(false);
			// RotateToZ_CRT doesn't call its action when the object vanishes, so that has to end
			// the wait as well.
			auto isOver = [isThere, transform] { return *isThere || !transform; };
			MonoManager::RunCoroutine(RotateToZ_CRT(transform, int(Angle360(float(-angle))), -step, [isThere] { *isThere = true; }));
			co_await Until(isOver);
			if (angle < 1 || !transform) {
				// Runs also when the object is gone, unlike the action of RotateToZ_CRT.
				done();
				co_return;
			}
			*isThere = false;
			MonoManager::RunCoroutine(RotateToZ_CRT(transform, angle, step, [isThere] { *isThere = true; }));
			co_await Until(isOver);
		}
	}

	Routine Utilities::WriteText_CRT(std::string content, float stepTime, Action<std::string> onUpdate) {
		// Cut by code points, since a cut between the bytes of one UTF-8 letter would give broken
		// text. Empty content never calls onUpdate.
		std::u32string letters = Strings::ToUtf32(content);
		for (size_t i = 1; i <= letters.size() && onUpdate; i++) {
			onUpdate(Strings::ToUtf8(std::u32string_view(letters).substr(0, i)));
			co_await (stepTime > 0 ? Seconds(stepTime) : NextFrame());
		}
	}

	Routine Utilities::ArcWorldMove_CRT(Ref<Node> go, Vector3 mid, Vector3 end, float speedScale, Action<> onFinish) {
		if (!go || speedScale <= 0) {
			Log::Error(Format("ArcWorldMove_CRT: {0} {1}", go ? go->name : "null", speedScale));
			co_return;
		}
		Vector3 start = go->GetPosition();
		for (float progress = 0; progress < 1;) {
			progress += Time::delta * speedScale;
			// The last step may overshoot 1; clamped, it puts the object exactly on end. A
			// speedScale of 2 takes half a second.
			float t = std::clamp(progress, 0.0f, 1.0f);
			go->SetPosition(Bezier::Bezier2(start, mid, end, t));
			co_await NextFrame();
			if (!go) {
				co_return;
			}
		}
		onFinish();
	}
}
