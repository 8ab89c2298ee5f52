/*
 * Compares the screen's size with the last one seen in each update and raises OnChanged when it
 * differs.
 */
#include "game/spare/ScreenSizeManager.h"

#include "engine/ui/UICamera.h"

#include <cmath>

REGISTER(QuillBarrow::ScreenSizeManager)

namespace QuillBarrow {
	double ScreenSizeManager::GetRatio() {
		Vector2 size = UICamera::GetScreenSize();
		// 1920 by 1080 gives 177.78, rounded to 178, and so 1.78.
		return std::round(100.0 * size.x / size.y) / 100;
	}

	void ScreenSizeManager::OnUpdate() {
		Vector2 size = UICamera::GetScreenSize();
		if (currentWeight == int(size.x) && currentHeight == int(size.y)) {
			return;
		}
		currentWeight = int(size.x);
		currentHeight = int(size.y);
		OnChanged.Raise(GetRatio());
		if (destroyAfterFirstChange) {
			// OnChanged is static and would keep its listeners after this object is gone.
			Dispose();
			Destroy();
		}
	}
}
