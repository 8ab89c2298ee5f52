#pragma once

#include "engine/core/Component.h"

namespace QuillBarrow {
	// Shows developers how many frames the game draws in a second: now, at least, at most and on average. A tap hides it.
	class FPSCounter : public Component {
	protected:
		void OnEnable() override;
		void OnUpdate() override;
		void OnDisable() override;

	private:
		void Draw();

		float interval = 0.5f; // seconds for which frames are counted
		bool isShown = true;
		int frames = 0;
		float seconds = 0;
		float current = 0;
		float lowest = 0;
		float highest = 0;
		float sum = 0;
		int count = 0;

		COMPONENT(FPSCounter, Component, interval, isShown)
	};
}
