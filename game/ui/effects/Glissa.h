#pragma once

#include "engine/core/Action.h"
#include "engine/values/Ease.h"
#include "engine/values/Vector.h"

class Node;

// Tweens of one tag pause and stop together.
enum class TWEEN_TAG {
	GAMEPLAY, // pauses with the level
	TWEEN_TAG_COUNT, // all that nobody tagged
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

// One tween of Glissa. It is used again for another one once it is over: who wants to end it later keeps its id.
class GlissaDescr : public Object {
public:
	// --- settings, right after the start ---
	// Pauses it at once when the tag is paused, or else lets it go on.
	GlissaDescr* setTag(TWEEN_TAG newTag);
	// Seconds before it begins. They pass also while it is paused.
	GlissaDescr* setDelay(float seconds);
	GlissaDescr* setEase(GlissaType easeType);
	GlissaDescr* setEaseSpring() { return setEase(GlissaType::easeSpring); }
	// Other than once, it repeats without end.
	GlissaDescr* setLoopType(GlissaType newLoopType);
	// There and back, without end or that many times.
	GlissaDescr* setLoopPingPong();
	GlissaDescr* setLoopPingPong(int loops);
	// In real time, whatever the game's time does.
	GlissaDescr* setUseEstimatedTime(bool isRealTime);
	// Not called when it is cancelled or its object is destroyed.
	GlissaDescr* setOnComplete(Action<> callback);
	// Gets the value after each step.
	GlissaDescr* setOnUpdate(Action<float> callback);

	// For Glissa::cancel. It changes with each use, so that an old one ends nobody else.
	int GetUniqueId() const { return int(_id | counter << 16); }

	// --- to read ---
	bool toggle = false; // it is running
	float passed = 0;    // seconds since its start
	float time = 0;      // its length

private:
	friend class Glissa;
	enum class Kind { Call, Value, Move, MoveX, MoveY, MoveLocalY, Scale };

	void Reset(unsigned place, unsigned start);
	void Begin();
	bool Step();
	bool IsAtEnd() const;
	bool EndLoop();
	void Show(float ratio);
	void Pause();
	void Resume();

	TWEEN_TAG tag = TWEEN_TAG::TWEEN_TAG_COUNT;
	unsigned _id = 0;     // its place among all
	unsigned counter = 0; // of its present use
	Ref<Node> trans;
	Kind type = Kind::Call;
	Vector3 from;
	Vector3 to;
	int startedIn = 0; // frame
	bool hasBegun = false;
	bool useEstimatedTime = false;
	float delay = 0;
	float direction = 1; // -1 on the way back, 0 while it is paused
	float directionLast = 1;
	int loopCount = 0; // left; below 0: without end
	GlissaType loopType = GlissaType::once;
	EaseFunction ease = Ease::Linear;
	Action<float> onUpdate;
	Action<> onComplete;
};

// Tweens that carry a tag, so that a level can hold all of its motion at once. Whoever moves something in a level tags it
// right after starting it:
//
//	Glissa::scale(node, {1.2f, 1.2f, 1}, 0.3f)->setTag(TWEEN_TAG::GAMEPLAY)->setLoopPingPong(1);
//	Glissa::delayedCall(2, {this, &Grill::Burn})->setTag(TWEEN_TAG::GAMEPLAY);
//
// They move from the next frame on. Screens outside of levels use Tween.
class Glissa {
public:
	// Each gives nothing when the object is missing; setting something on that raises an error.
	static Ref<GlissaDescr> delayedCall(float delayTime, Action<> callback);
	static Ref<GlissaDescr> value(float from, float to, float time);
	static Ref<GlissaDescr> value(Node* target, float from, float to, float time);
	static Ref<GlissaDescr> value(Node* target, Action<float> callback, float from, float to, float time);
	// In the world. moveX and moveY leave the other coordinates to others.
	static Ref<GlissaDescr> move(Node* target, Vector3 to, float time);
	static Ref<GlissaDescr> moveX(Node* target, float to, float time);
	static Ref<GlissaDescr> moveY(Node* target, float to, float time);
	static Ref<GlissaDescr> moveLocalY(Node* target, float to, float time);
	static Ref<GlissaDescr> moveAnchorPositionY(Node* target, float to, float time);
	static Ref<GlissaDescr> scale(Node* target, Vector3 to, float time);

	// End them where they are, without calling anybody.
	static void cancel(const Node* target);
	static void cancel(int uniqueId);
	// Also true while it waits or is paused.
	static bool isTweening(const Node* target);

	// Also holds for those that get the tag later.
	static void PauseAll(TWEEN_TAG tag);
	static void ResumeAll(TWEEN_TAG tag);
	// Ends the pauses of all tags, too.
	static void CancelAll(TWEEN_TAG tag);
	// Only for those that get the tag later.
	static void AddPausingTag(TWEEN_TAG tag, bool isAdd);

private:
	friend class GlissaDescr;
	friend class GlissaDriver;

	static Ref<GlissaDescr> Start(Node* target, GlissaDescr::Kind type, Vector3 from, Vector3 to, float time);
	static GlissaDescr& Take();
	static void Free(GlissaDescr& tween);
	static void Update();
	static Node* GetDriver();
};
