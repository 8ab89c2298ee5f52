#pragma once

#include "engine/motion/Tween.h"

// Tweens of one tag pause and stop together.
enum class TWEEN_TAG {
	GAMEPLAY, // pauses with the level
	TWEEN_TAG_COUNT, // all tweens that got no other tag
};

// How a tween speeds up and slows down, and how it goes on at its end.
enum class GlissaType : int {
	notUsed, linear, easeOutQuad, easeInQuad, easeInOutQuad, easeInCubic, easeOutCubic, easeInOutCubic, easeInQuart, easeOutQuart,
	easeInOutQuart, easeInQuint, easeOutQuint, easeInOutQuint, easeInSine, easeOutSine, easeInOutSine, easeInExpo, easeOutExpo,
	easeInOutExpo, easeInCirc, easeOutCirc, easeInOutCirc, easeInBounce, easeOutBounce, easeInOutBounce, easeInBack, easeOutBack,
	easeInOutBack, easeInElastic, easeOutElastic, easeInOutElastic, easeSpring, easeShake, punch,
	once, clamp, pingPong, // for setLoopType; as an ease they are linear
	animationCurve,
};

// A Tween with a tag. Copy it freely; who only wants to end it later may keep its id.
class GlissaDescr : public Tween {
public:
	GlissaDescr() = default;
	explicit GlissaDescr(Tween tween) : Tween(tween) {}
	const GlissaDescr* operator->() const { return this; }

	// --- settings, right after the start ---
	// Pauses it at once when the tag is paused, or else lets it go on.
	GlissaDescr setTag(TWEEN_TAG tag) const;
	// Seconds before it begins. They pass also while it is paused.
	GlissaDescr setDelay(float seconds) const { return GlissaDescr(SetDelay(seconds)); }
	GlissaDescr setEase(GlissaType easeType) const;
	GlissaDescr setEaseSpring() const { return setEase(GlissaType::easeSpring); }
	// There and back, without end or that many times.
	GlissaDescr setLoopPingPong(int loops = -1) const;
	// Not called when it is cancelled or its object is destroyed.
	GlissaDescr setOnComplete(Action<> callback) const { return GlissaDescr(OnComplete(std::move(callback))); }
	// Gets the value after each step of a tween that Glissa::value started.
	GlissaDescr setOnUpdate(Action<float> callback) const;

	// For Glissa::cancel. Each start has another one.
	int GetUniqueId() const { return int(id); }

	// --- nothing calls these yet ---
	// Every type but once repeats without end.
	GlissaDescr setLoopType(GlissaType loopType) const;
	// In real time, whatever the game's time does.
	GlissaDescr setUseEstimatedTime(bool isRealTime) const { return GlissaDescr(SetRealTime(isRealTime)); }
};

// Tweens that carry a tag, so that a level can hold all of its motion at once. Whoever moves something in a level tags it
// right after starting it:
//
//	Glissa::scale(node, {1.2f, 1.2f, 1}, 0.3f)->setTag(TWEEN_TAG::GAMEPLAY)->setLoopPingPong(1);
//	Glissa::delayedCall(2, {this, &Grill::Burn})->setTag(TWEEN_TAG::GAMEPLAY);
//
// They move evenly, and from the next frame on. Screens outside of levels use Tween.
class Glissa {
public:
	// Without an object nothing is started, and settings do nothing.
	static GlissaDescr delayedCall(float delayTime, Action<> callback);
	static GlissaDescr value(float from, float to, float time);
	static GlissaDescr value(Node* target, float from, float to, float time);
	static GlissaDescr value(Node* target, Action<float> callback, float from, float to, float time);
	// To a place in the world.
	static GlissaDescr move(Node* target, Vector3 to, float time);
	static GlissaDescr moveLocalY(Node* target, float to, float time);
	static GlissaDescr moveAnchorPositionY(Node* target, float to, float time);
	static GlissaDescr scale(Node* target, Vector3 to, float time);

	// End Glissa's tweens where they are, without calling anybody. Other tweens of the object go on.
	static void cancel(const Node* target);
	static void cancel(int uniqueId);
	// Also true while it waits or is paused.
	static bool isTweening(const Node* target);

	// A pause also holds for tweens that get the tag later.
	static void PauseAll(TWEEN_TAG tag);
	static void ResumeAll(TWEEN_TAG tag);
	// Ends the pauses of all tags, too.
	static void CancelAll(TWEEN_TAG tag);
	// Pauses, or no longer pauses, only tweens that get the tag later.
	static void AddPausingTag(TWEEN_TAG tag, bool isAdd);

	// --- nothing calls these yet ---
	// To a place in the world, along one axis. The other coordinates stay as they are.
	static GlissaDescr moveX(Node* target, float to, float time);
	static GlissaDescr moveY(Node* target, float to, float time);
};
