#include "game/level/kitchen/components/AnimationMeaningData.h"

#include <algorithm>

bool AnimationMeaningData::Has(const std::string& animation, ANIMATION_MEANING_TYPE type) const {
	return std::ranges::any_of(meanings, [&](const AnimationMeaningInfo& meaning) { return meaning.animation == animation && meaning.type == type; });
}
