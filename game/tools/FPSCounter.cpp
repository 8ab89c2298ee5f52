#include "game/tools/FPSCounter.h"

#include "engine/core/Time.h"
#include "engine/ui/DevDraw.h"
#include "engine/values/Format.h"

#include <algorithm>

namespace QuillBarrow {
	REGISTER(FPSCounter)

	void FPSCounter::OnEnable() {
		DevDraw::onDraw.Add(this, &FPSCounter::Draw);
	}

	void FPSCounter::OnDisable() {
		DevDraw::onDraw.Remove(this, &FPSCounter::Draw);
	}

	void FPSCounter::OnUpdate() {
		frames++;
		seconds += Time::unscaledDelta;
		if (seconds < interval || seconds <= 0) {
			return;
		}
		current = float(frames) / seconds;
		lowest = count == 0 ? current : std::min(lowest, current);
		highest = std::max(highest, current);
		sum += current;
		count++;
		frames = 0;
		seconds = 0;
	}

	void FPSCounter::Draw() {
		if (DevDraw::Button({0, 0, 80, 40}, isShown ? "hide" : "FPS")) {
			isShown = !isShown;
		}
		if (isShown && count > 0) {
			DevDraw::Box({84, 0, 360, 40}, Format("{0:F0} FPS, {1:F0} to {2:F0}, on average {3:F0}", current, lowest, highest, sum / float(count)));
		}
	}
}
