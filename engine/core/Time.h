#pragma once

// The clocks of a frame. Set by the frame loop, read by everybody.
struct Time {
	// Seconds since the last frame: of the game, and real.
	static float delta;
	static float unscaledDelta;
	// 0 stops the game's time, 1 is normal. Real time never stops.
	static float scale;
	// Seconds of game time since the start.
	static double now;
	// Seconds of real time since the start, as of this frame.
	static double real;
	// Length of a physics step.
	static float physicsStep;
	static int frame;

	// Moves all clocks on by one frame that took this many real seconds. Used by the frame loop and by tests.
	static void Advance(double seconds);
};
