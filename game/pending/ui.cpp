#include "engine/motion/Tween.h"
#include "game/ui/Glissa.h"

// Calls come in time but know no tags yet: a paused level doesn't hold them.
GlissaDescr* Glissa::delayedCall(float delayTime, Action<> callback) {
	static GlissaDescr untagged;
	Tween::DelayedCall(delayTime, std::move(callback));
	return &untagged;
}

GlissaDescr* GlissaDescr::setTag(TWEEN_TAG) {
	return this;
}
