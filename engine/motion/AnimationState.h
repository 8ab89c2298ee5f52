#pragma once

#include "engine/core/Action.h"
#include "engine/motion/SkeletonData.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Skeleton;

// One animation as it plays on a track. Whoever holds an entry can use it also after another one took its place.
class TrackEntry : public std::enable_shared_from_this<TrackEntry> {
public:
	explicit TrackEntry(const SkeletonAnimation& animation, bool loop)
		: loop(loop), end(animation.length), animation(animation) {}

	const std::string& Name() const { return animation.name; }
	// The animation's natural length.
	float Length() const { return animation.length; }

	// Where the present cycle stands, from 0 to `end`.
	float Time() const { return time; }
	// Jumps there without telling the events on the way. At the end, the cycle counts as complete.
	void SetTime(float seconds);
	// At least one whole cycle has been played since the start, or since the time was set.
	bool IsComplete() const { return complete; }
	// The entry queued after this one.
	const std::shared_ptr<TrackEntry>& Next() const { return next; }

	Listeners<TrackEntry&> onComplete; // after each cycle

	float speed = 1;
	bool loop;
	float end; // the time at which a cycle is over; the animation's length unless somebody changes it

private:
	friend class AnimationState;

	// The moment of the animation that is seen now.
	float Moment(float phase) const;

	const SkeletonAnimation& animation;
	float time = 0;
	bool complete = false;
	bool told = false; // the listeners know that the present cycle is over
	std::shared_ptr<TrackEntry> next;
	std::shared_ptr<const SkeletonData> data; // keeps the animation alive
};

// Plays animations on a skeleton: one on each track, higher tracks over lower ones.
// Listeners may set other animations at any time, also from within a notification.
//
//	state.onComplete.Add([](TrackEntry& entry) { Log::Info(entry.Name() + " is over"); });
//	state.SetAnimation(0, "happy", false);
//	state.AddAnimation(0, "idle", true);
class AnimationState : public std::enable_shared_from_this<AnimationState> {
public:
	explicit AnimationState(std::shared_ptr<const SkeletonData> data);

	// Starts an animation at once; what was queued on the track is dropped. An unknown name raises an error.
	std::shared_ptr<TrackEntry> SetAnimation(int track, std::string_view name, bool loop);
	// Queues an animation: it starts after the present cycle of the one before it, or at once on an empty track.
	std::shared_ptr<TrackEntry> AddAnimation(int track, std::string_view name, bool loop);
	// Nothing plays on the track any more. The skeleton keeps its pose.
	void ClearTrack(int track);
	// What plays on the track, or nothing. An animation that plays once stays when it is over.
	std::shared_ptr<TrackEntry> Current(int track) const;

	// Goes on in time and tells the listeners what happened.
	void Update(float seconds);
	// Puts the present moment of all tracks onto the skeleton.
	void Apply(Skeleton& skeleton);

	Listeners<TrackEntry&> onStart;    // within SetAnimation, before the entry first moves; not for each loop
	Listeners<TrackEntry&> onComplete; // after each cycle, also while looping
	Listeners<TrackEntry&, const SkeletonEvent&> onEvent;

	// Where in a scattered animation this skeleton begins, from 0 to 1. Each new state gets another place.
	float phase;

private:
	using Entry = std::shared_ptr<TrackEntry>;

	Entry Make(std::string_view name, bool loop) const;
	void Start(int track, const Entry& entry);
	void Advance(int track, float seconds);
	void TellEvents(int track, const Entry& entry, float from);

	std::shared_ptr<const SkeletonData> data;
	std::vector<Entry> tracks;
	const SkeletonAnimation* seen = nullptr; // the animation that track 0 showed last
	float fadeTime = 0;
	float fadeLength = 0;
	bool fadeStarts = false;
	float sinceApply = 0;
};
