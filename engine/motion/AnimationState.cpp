#include "engine/motion/AnimationState.h"

#include "engine/motion/Skeleton.h"

#include <algorithm>
#include <cmath>

// Shorter cycles than this count as standing still: they end once in a frame.
static const float shortestCycle = 0.001f;

void TrackEntry::SetTime(float seconds) {
	time = std::clamp(seconds, 0.f, end);
	complete = time >= end;
	told = told && complete;
}

float TrackEntry::Moment(float phase) const {
	if (!animation.scattered || animation.length <= 0) {
		return time;
	}
	return std::fmod(time + phase * animation.length, animation.length);
}

// Golden section steps: any number of skeletons spread evenly.
static float NextPhase() {
	static float last = 0;
	last = std::fmod(last + 0.618034f, 1.f);
	return last;
}

AnimationState::AnimationState(std::shared_ptr<const SkeletonData> source) : phase(NextPhase()), data(std::move(source)) {
	if (!data) {
		throw Error("An animation state needs the data of its skeleton");
	}
}

AnimationState::Entry AnimationState::Make(std::string_view name, bool loop) const {
	const SkeletonAnimation* animation = data->FindAnimation(name);
	if (!animation) {
		throw Error(data->path + " has no animation \"" + std::string(name) + "\"");
	}
	auto entry = std::make_shared<TrackEntry>(*animation, loop);
	entry->data = data;
	return entry;
}

AnimationState::Entry AnimationState::SetAnimation(int track, std::string_view name, bool loop) {
	Entry entry = Make(name, loop);
	Start(track, entry);
	return entry;
}

AnimationState::Entry AnimationState::AddAnimation(int track, std::string_view name, bool loop) {
	Entry last = Current(track);
	if (!last) {
		return SetAnimation(track, name, loop);
	}
	while (last->next) {
		last = last->next;
	}
	last->next = Make(name, loop);
	return last->next;
}

void AnimationState::ClearTrack(int track) {
	if (Current(track)) {
		tracks[track] = nullptr;
	}
}

AnimationState::Entry AnimationState::Current(int track) const {
	return track >= 0 && track < static_cast<int>(tracks.size()) ? tracks[track] : nullptr;
}

void AnimationState::Start(int track, const Entry& entry) {
	if (track < 0) {
		throw Error("Tracks are counted from 0");
	}
	auto kept = weak_from_this().lock(); // a listener may replace this state
	if (track >= static_cast<int>(tracks.size())) {
		tracks.resize(track + 1);
	}
	tracks[track] = entry;
	// A loop that goes round again needs no fading: its beginning is its end.
	const SkeletonAnimation& animation = entry->animation;
	if (animation.mix > 0 && !(animation.loop && seen == &animation)) {
		fadeStarts = true;
		fadeLength = animation.mix;
		fadeTime = 0;
	}
	onStart.Raise(*entry);
}

void AnimationState::Update(float seconds) {
	auto kept = weak_from_this().lock();
	seconds = std::max(seconds, 0.f);
	sinceApply += seconds;
	fadeTime += seconds;
	for (int track = 0; track < static_cast<int>(tracks.size()); track++) {
		Advance(track, seconds);
	}
}

// Moves the track on. What is left of the time when a cycle ends goes to the next one, or to the animation queued behind it.
void AnimationState::Advance(int track, float seconds) {
	Entry entry = Current(track);
	if (!entry) {
		return;
	}
	bool still = entry->end < shortestCycle;
	entry->told = entry->told && !(entry->loop && still);
	for (;;) {
		if (entry->told && entry->next) {
			Entry next = entry->next;
			Start(track, next);
			if (Current(track) == next) {
				Advance(track, seconds);
			}
			return;
		}
		float way = seconds * std::max(entry->speed, 0.f);
		if (entry->told) {
			if (!entry->loop || still || way <= 0) {
				return;
			}
			entry->time = 0;
			entry->told = false;
		}

		float from = entry->time;
		entry->time = std::min(from + way, std::max(from, entry->end));
		TellEvents(track, entry, from);
		if (Current(track) != entry || entry->time < entry->end) {
			return;
		}
		seconds = way > 0 ? std::max(seconds * (1 - (entry->time - from) / way), 0.f) : 0;
		entry->told = entry->complete = true;
		entry->onComplete.Raise(*entry);
		onComplete.Raise(*entry);
		if (Current(track) != entry) {
			return;
		}
	}
}

// Tells the events since that moment. One at the very present is left to the next step, unless the cycle ends.
void AnimationState::TellEvents(int track, const Entry& entry, float from) {
	const SkeletonAnimation& animation = entry->animation;
	float to = entry->time;
	bool ends = to >= entry->end;
	for (const SkeletonEvent& event : animation.events) {
		float moment = event.time;
		if (animation.scattered && animation.length > 0) {
			moment = std::fmod(moment + (1 - phase) * animation.length, animation.length);
		}
		if (moment >= from && (moment < to || (ends && moment == to))) {
			onEvent.Raise(*entry, event);
			if (Current(track) != entry) {
				return;
			}
		}
	}
}

void AnimationState::Apply(Skeleton& skeleton) {
	if (fadeStarts) {
		skeleton.KeepSeenPose();
		fadeStarts = false;
	}
	for (const Entry& entry : tracks) {
		if (entry) {
			entry->animation.Apply(skeleton, entry->Moment(phase));
		}
	}
	if (!tracks.empty() && tracks[0]) {
		seen = &tracks[0]->animation;
	}
	float ratio = fadeLength > 0 ? std::min(fadeTime / fadeLength, 1.f) : 1;
	skeleton.FadeFromSeenPose(ratio * ratio * (3 - 2 * ratio));
	skeleton.UpdatePlaces(sinceApply);
	sinceApply = 0;
}
