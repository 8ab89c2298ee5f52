#pragma once

namespace QuillBarrow {
	// How fast one animation of a kitchen item plays, and how long that takes.
	class SpineTimescaleDuration {
	public:
		explicit SpineTimescaleDuration(float originalDuration = 1);

		float GetTimescale() const { return timescale; }
		// 0, and anything below, means that it stands still.
		void SetTimescale(float value);
		// Seconds at this speed; the largest number there is while it stands still.
		float GetDuration() const { return duration; }
		// Chooses the speed at which it takes that long.
		void SetDuration(float value);
		float GetOriginalDuration() const { return originalDuration; }
		void CalcDuration();

	private:
		float timescale = 1;
		float originalDuration; // its natural length
		float duration;
	};
}
