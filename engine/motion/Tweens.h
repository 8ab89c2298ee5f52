#pragma once

#include "engine/motion/Tween.h"
#include "engine/values/Color.h"

#include <functional>

// What there is to know of one running tween. For the source files of Tween, and of what is built on it.
struct TweenRun {
	// Up to four numbers: a position, a colour, an angle.
	struct Numbers {
		float x = 0;
		float y = 0;
		float z = 0;
		float w = 0;

		constexpr Numbers() = default;
		constexpr Numbers(float x, float y = 0, float z = 0, float w = 0) : x(x), y(y), z(z), w(w) {}
		constexpr Numbers(Vector2 vector) : x(vector.x), y(vector.y) {}
		constexpr Numbers(Vector3 vector) : x(vector.x), y(vector.y), z(vector.z) {}
		constexpr Numbers(Color color) : x(color.r), y(color.g), z(color.b), w(color.a) {}
		constexpr Vector2 AsVector2() const { return {x, y}; }
		constexpr Vector3 AsVector3() const { return {x, y, z}; }
		constexpr Color AsColor() const { return {x, y, z, w}; }
	};
	// What it does to its target: plain functions, so that starting a tween takes no memory.
	struct Motion {
		void (*begin)(TweenRun& run);             // reads the start value
		void (*show)(TweenRun& run, float ratio); // 0 is the start and 1 the end
	};
	// A part of a sequence: a tween, or else a call.
	struct Part {
		double start;
		double length;
		bool isTween;
		uint32_t place; // of the tween, as GetPlace tells it
		Action<> call;
		bool isDone = false;
	};

	uint32_t id = 0; // of its present use; 0 when it is free
	const Motion* motion = nullptr;
	AnyRef target;
	AnyRef owner; // of the callback that takes its values
	Numbers from;
	Numbers to;

	float seconds = 0; // of one loop
	float delay = 0;
	int loops = 1;
	bool isYoyo = false;
	bool isRealTime = false;
	EaseFunction ease = Ease::OutQuad;

	double time = 0; // since its start, with its delay and all loops
	int startedIn = 0; // frame
	int64_t loop = 0; // the present one; kept for calls and sequences, which must not miss any
	bool hasBegun = false;
	bool isPaused = false;
	bool isOver = false;
	bool isCompleting = false;
	int tag = -1; // all of one tag pause and end together; -1: none
	bool isPart = false; // driven by a sequence
	uint32_t sequence = 0; // the place of that sequence

	std::function<bool(float ratio)> set; // says false when nobody is left to take the value
	Action<> call;
	Action<> onUpdate;
	Action<> onComplete;
	std::vector<Vector3> points;

	std::vector<Part> parts;
	double lastStart = 0; // of the part that was appended last

	Numbers Between(float ratio) const;
	bool IsEndless() const { return loops < 0 && seconds > 0; }
	double GetLength() const { return delay + double(seconds) * (loops < 0 ? 1 : loops); }
};

// Keeps all tweens and steps them once in each frame.
class Tweens {
public:
	static Tween Start(const Object* target, const TweenRun::Motion& motion, TweenRun::Numbers to, float seconds);
	// Starts a tween that needs no target.
	static Tween StartFree(const TweenRun::Motion& motion, float seconds);
	// Null when it is over.
	static TweenRun* Find(Tween tween);
	// Where its TweenRun is kept, among those of all tweens.
	static uint32_t GetPlace(Tween tween) { return tween.place; }

	static void Step();
	static void Kill(TweenRun& run, bool complete);
	static void Restart(TweenRun& run);
	static void KillAll(const Object* target, bool complete);
	static bool IsTweening(const Object* target);
	static size_t Count();
	static void Clear();
	// Completes other tweens that do the same to the same target.
	static void Relieve(TweenRun& run);
	// Brings a tween to that time since its start.
	static void Travel(TweenRun& run, double time);
	// Hands over each running tween that has a tag.
	static void ForEachTagged(const std::function<void(TweenRun& run)>& function);

private:
	static TweenRun& Take(uint32_t& place);
	static void Free(uint32_t place);
	static void FreeEnded();
	static void Step(TweenRun& run);
	static void Show(TweenRun& run, int64_t loop, double part);
	static void Finish(TweenRun& run);
	static void TellDone(TweenRun& run);

	static void TravelParts(TweenRun& run, int64_t loop, double time);
	static void GoOn(TweenRun& run, double time);
	static void Rewind(TweenRun& run);
	static void MovePart(TweenRun& run, size_t index, double time);
	static bool HasMore(const TweenRun& run);
};
