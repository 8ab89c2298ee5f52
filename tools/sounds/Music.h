#pragma once

#include "tools/sounds/Instrument.h"

struct Stereo {
	Samples left;
	Samples right;
};

// A piece of music.txt, which goes on without end.
Stereo RenderMusic(const Recipe& recipe, const Instruments& instruments, double decibels);
