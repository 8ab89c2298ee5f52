#pragma once

#include "tools/sounds/Instrument.h"

// A short sound: effects.txt and voices.txt.
Samples RenderEffect(const Recipe& recipe, const Instruments& instruments, double decibels);
