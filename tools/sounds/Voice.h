#pragma once

#include "tools/sounds/Recipe.h"
#include "tools/sounds/Samples.h"

// Adds a murmur, as voices.txt writes it: say who=male a:.16:180>230 m:.1:200
void AddVoice(const RecipeLine& line, Random& random, Samples& samples);
