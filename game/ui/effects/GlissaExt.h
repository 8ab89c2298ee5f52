#pragma once

#include "game/ui/effects/Glissa.h"

// Short forms of the tagged tweens for one object.
namespace GlissaExt {
	inline GlissaDescr GlissaScale(Node* target, Vector3 to, float time) { return Glissa::scale(target, to, time); }
	inline bool GlissaIsTweening(const Node* target) { return Glissa::isTweening(target); }

	// --- nothing calls these yet ---
	inline GlissaDescr GlissaMove(Node* target, Vector3 to, float time) { return Glissa::move(target, to, time); }
	inline GlissaDescr GlissaValue(Node* target, float from, float to, float time) { return Glissa::value(target, from, to, time); }
	inline GlissaDescr GlissaMoveAnchoredLocalY(Node* target, float to, float time) { return Glissa::moveAnchorPositionY(target, to, time); }
	// Moves the object at once, in the world.
	void GlissaSetPosY(Node* target, float value);
}
