#include "engine/motion/Animator.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

#include <algorithm>
#include <cmath>

REGISTER(Animator)

static void SetAlpha(Node* node, float alpha) {
	if (auto* group = node->Get<CanvasGroup>()) {
		group->SetAlpha(alpha);
	} else if (auto* graphic = node->Get<Graphic>()) {
		graphic->SetAlpha(alpha);
	}
}

static void Apply(const Keyframes::Track& track, Node* node, double time) {
	Vector2 value = track.GetValue(time);
	switch (track.kind) {
		case Keyframes::Kind::Position: node->SetAnchoredPosition(value); break;
		case Keyframes::Kind::Scale: node->SetLocalScale({value, node->GetLocalScale().z}); break;
		case Keyframes::Kind::Rotation: node->SetLocalRotation({node->GetLocalRotation(), value.x}); break;
		case Keyframes::Kind::Size: node->SetSizeDelta(value); break;
		case Keyframes::Kind::Alpha: SetAlpha(node, value.x); break;
		case Keyframes::Kind::Active: node->SetActive(value.x != 0); break;
	}
}

void Animator::OnEnable() {
	keyframes = Keyframes::Get(animations);
	if (!keyframes) {
		Log::Error("There are no animations \"" + animations + "\" for " + Describe());
		return;
	}
	const Keyframes::State* first = keyframes->Find(start);
	if (!first && start.empty() && !keyframes->states.empty()) {
		first = &keyframes->states[0];
	}
	if (first) {
		Play(*first);
	}
}

void Animator::SetTrigger(std::string_view name) {
	const Keyframes::State* next = keyframes && IsOn() ? keyframes->Find(name) : nullptr;
	if (next) {
		Play(*next);
	}
}

static double FindCommonTime(const Keyframes::State& state) {
	return state.length > 0 ? std::fmod(Time::now, state.length) : 0;
}

void Animator::Play(const Keyframes::State& next) {
	state = &next;
	time = next.isTogether ? FindCommonTime(next) : 0;
	isPlaying = true;
	playCount++;
	targets.clear();
	for (const auto& track : state->tracks) {
		targets.push_back(track.path == "." ? node : node->Find(track.path));
		if (!targets.back()) {
			Log::Error("Animation " + animations + ": there is no " + track.path + " below " + node->GetPath());
		}
	}
	int count = playCount;
	Show();
	if (count == playCount) {
		RunCalls(-1, 0);
	}
}

void Animator::OnUpdate() {
	if (isPlaying && state->isTogether) {
		time = FindCommonTime(*state);
		Show();
	} else if (isPlaying) {
		Advance(Time::delta * speed);
	}
}

void Animator::Advance(double seconds) {
	const double end = state->length;
	double from = time;
	time += seconds;
	const double shortestLoop = 0.001; // anything less stands still
	while (state->isLooping && end >= shortestLoop && time >= end) {
		if (!RunCalls(from, end) || !RunCalls(-1, 0)) {
			return;
		}
		from = 0;
		time -= end;
	}
	bool isAtEnd = !state->isLooping && time >= end;
	time = isAtEnd ? end : time;
	Show();
	if (!RunCalls(from, time) || !isAtEnd) {
		return;
	}
	const Keyframes::State* finished = state;
	const Keyframes::State* next = keyframes->Find(state->next);
	isPlaying = false;
	int count = playCount;
	onFinished.Raise(finished->name);
	if (next && count == playCount && IsOn()) {
		Play(*next);
	}
}

void Animator::Show() const {
	// A track may switch this animator's own node off.
	const Keyframes::State* shown = state;
	for (size_t i = 0; i < shown->tracks.size() && shown == state; i++) {
		if (targets[i]) {
			Apply(shown->tracks[i], targets[i], time);
		}
	}
}

// Runs the state's calls after the first time, up to the second. False when a call went to another state or switched the
// animator off.
bool Animator::RunCalls(double from, double to) {
	const Keyframes::State& current = *state;
	int count = playCount;
	for (const auto& call : current.calls) {
		if (call.time <= from || call.time > to) {
			continue;
		}
		bool isKnown = false;
		auto components = node->GetComponents();
		for (Component* component : components) {
			if (const auto* operation = component->GetType().FindOperation(call.operation)) {
				isKnown = true;
				Guard(component->GetType().name, [&] { operation->call(component); });
				break;
			}
		}
		if (!isKnown) {
			Log::Error("Animation " + animations + ": nobody at " + node->GetPath() + " can " + call.operation);
		}
		if (!isPlaying || count != playCount) {
			return false;
		}
	}
	return isPlaying;
}
