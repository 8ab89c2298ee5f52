#pragma once

#include "engine/core/Action.h"

// Tweens of one tag pause and stop together.
enum class TWEEN_TAG {
	GAMEPLAY, // pauses with the level
	TWEEN_TAG_COUNT, // all that nobody tagged
};

// One running tween of Glissa.
class GlissaDescr {
public:
	GlissaDescr* setTag(TWEEN_TAG tag);
};

// The tweens that carry a tag, so that a level can hold all of its motion at once.
class Glissa {
public:
	// In game time, at the next frame at the earliest.
	static GlissaDescr* delayedCall(float delayTime, Action<> callback);
};
