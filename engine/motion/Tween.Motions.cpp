#include "engine/core/Node.h"
#include "engine/motion/Tweens.h"
#include "engine/sound/AudioPlayer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/values/Bezier.h"

#include <algorithm>
#include <cmath>

// What tweens can do: for each motion, how it reads the start value and what it sets.

namespace {
	using Run = TweenRun;
	using Motion = TweenRun::Motion;
	constexpr float pi = 3.14159265f;

	template <class Target>
	Target& Get(Run& run) {
		return *static_cast<Target*>(run.target.GetObject());
	}
	Node& GetNode(Run& run) {
		return Get<Node>(run);
	}

	// Moves the node and keeps its depth.
	void Place(Run& run, Vector2 position) {
		GetNode(run).SetPosition({position, GetNode(run).GetPosition().z});
	}
}

// --- place ---

Tween Tween::Move(Node* node, Vector3 to, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = GetNode(run).GetPosition(); },
		[](Run& run, float ratio) { GetNode(run).SetPosition(run.Between(ratio).AsVector3()); }};
	return Tweens::Start(node, motion, to, seconds);
}

Tween Tween::MoveX(Node* node, float to, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = GetNode(run).GetPosition().x; },
		[](Run& run, float ratio) { Place(run, {run.Between(ratio).x, GetNode(run).GetPosition().y}); }};
	return Tweens::Start(node, motion, to, seconds);
}

Tween Tween::MoveY(Node* node, float to, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = GetNode(run).GetPosition().y; },
		[](Run& run, float ratio) { Place(run, {GetNode(run).GetPosition().x, run.Between(ratio).x}); }};
	return Tweens::Start(node, motion, to, seconds);
}

Tween Tween::MoveLocal(Node* node, Vector3 to, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = GetNode(run).GetLocalPosition(); },
		[](Run& run, float ratio) { GetNode(run).SetLocalPosition(run.Between(ratio).AsVector3()); }};
	return Tweens::Start(node, motion, to, seconds);
}

Tween Tween::MoveLocalX(Node* node, float to, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = GetNode(run).GetLocalPosition().x; },
		[](Run& run, float ratio) {
			Vector3 old = GetNode(run).GetLocalPosition();
			GetNode(run).SetLocalPosition({run.Between(ratio).x, old.y, old.z});
		}};
	return Tweens::Start(node, motion, to, seconds);
}

Tween Tween::MoveLocalY(Node* node, float to, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = GetNode(run).GetLocalPosition().y; },
		[](Run& run, float ratio) {
			Vector3 old = GetNode(run).GetLocalPosition();
			GetNode(run).SetLocalPosition({old.x, run.Between(ratio).x, old.z});
		}};
	return Tweens::Start(node, motion, to, seconds);
}

Tween Tween::MoveAnchored(Node* node, Vector2 to, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = GetNode(run).GetAnchoredPosition(); },
		[](Run& run, float ratio) { GetNode(run).SetAnchoredPosition(run.Between(ratio).AsVector2()); }};
	return Tweens::Start(node, motion, to, seconds);
}

Tween Tween::MoveAnchoredX(Node* node, float to, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = GetNode(run).GetAnchoredPosition().x; },
		[](Run& run, float ratio) { GetNode(run).SetAnchoredPosition({run.Between(ratio).x, GetNode(run).GetAnchoredPosition().y}); }};
	return Tweens::Start(node, motion, to, seconds);
}

Tween Tween::MoveAnchoredY(Node* node, float to, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = GetNode(run).GetAnchoredPosition().y; },
		[](Run& run, float ratio) { GetNode(run).SetAnchoredPosition({GetNode(run).GetAnchoredPosition().x, run.Between(ratio).x}); }};
	return Tweens::Start(node, motion, to, seconds);
}

Tween Tween::Scale(Node* node, Vector3 to, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = GetNode(run).GetLocalScale(); },
		[](Run& run, float ratio) { GetNode(run).SetLocalScale(run.Between(ratio).AsVector3()); }};
	return Tweens::Start(node, motion, to, seconds);
}

Tween Tween::Rotate(Node* node, float degrees, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = GetNode(run).GetLocalRotation().z; },
		[](Run& run, float ratio) {
			Vector3 old = GetNode(run).GetLocalRotation();
			GetNode(run).SetLocalRotation({old.x, old.y, run.Between(ratio).x});
		}};
	return Tweens::Start(node, motion, degrees, seconds);
}

Tween Tween::Rotate(Node* node, Vector3 degrees, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = GetNode(run).GetLocalRotation(); },
		[](Run& run, float ratio) { GetNode(run).SetLocalRotation(run.Between(ratio).AsVector3()); }};
	return Tweens::Start(node, motion, degrees, seconds);
}

Tween Tween::Size(Node* node, Vector2 sizeDelta, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = GetNode(run).GetSizeDelta(); },
		[](Run& run, float ratio) { GetNode(run).SetSizeDelta(run.Between(ratio).AsVector2()); }};
	return Tweens::Start(node, motion, sizeDelta, seconds);
}

// --- ways through the world ---

Tween Tween::MoveArc(Node* node, Vector2 to, float radius, float seconds) {
	// From: the circle's centre, its radius, the angle of the start. To: the end, and the angle to travel.
	static const Motion motion = {
		[](Run& run) {
			Vector2 start = GetNode(run).GetPosition();
			Vector2 end = run.to.AsVector2();
			Vector2 chord = end - start;
			float length = chord.Length();
			float radius = run.to.z;
			float size = length > 0 ? std::max(std::abs(radius), length / 2) : 0;
			float height = std::sqrt(std::max(size * size - length * length / 4, 0.f));
			bool isLeft = radius >= 0 || size <= length / 2;
			Vector2 centre = start + chord / 2 + Vector2(chord.y, -chord.x).Normalized() * (isLeft ? height : -height);
			run.from = {centre.x, centre.y, size, std::atan2(start.y - centre.y, start.x - centre.x)};
			float angle = size > 0 ? 2 * std::asin(std::min(length / (2 * size), 1.f)) : 0;
			run.to.w = isLeft ? -angle : angle;
		},
		[](Run& run, float ratio) {
			float angle = run.from.w + run.to.w * ratio;
			Vector2 point = run.from.AsVector2() + Vector2(std::cos(angle), std::sin(angle)) * run.from.z;
			Place(run, ratio == 1 ? run.to.AsVector2() : point);
		}};
	return Tweens::Start(node, motion, {to.x, to.y, radius}, seconds);
}

Tween Tween::MoveCurve(Node* node, Vector2 control1, Vector2 control2, Vector2 to, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.points.insert(run.points.begin(), GetNode(run).GetPosition()); },
		[](Run& run, float ratio) {
			Place(run, ratio == 1 ? run.points[3] : Bezier::Bezier3(run.points[0], run.points[1], run.points[2], run.points[3], ratio));
		}};
	Tween tween = Tweens::Start(node, motion, {}, seconds);
	if (TweenRun* run = Tweens::Find(tween)) {
		run->points = {control1, control2, to};
	}
	return tween;
}

// Many short lines through the corners, each with its distance from the start as z, so that the speed stays even.
static std::vector<Vector3> MakePath(const std::vector<Vector3>& corners) {
	std::vector<Vector3> path = {corners[0]};
	for (size_t i = 0; i + 1 < corners.size(); i++) {
		Vector2 a = corners[i];
		Vector2 b = corners[i + 1];
		Vector2 before = i > 0 ? Vector2(corners[i - 1]) : a * 2 - b;
		Vector2 after = i + 2 < corners.size() ? Vector2(corners[i + 2]) : b * 2 - a;
		for (int step = 1; step <= 10; step++) {
			float t = step / 10.f;
			Vector2 point = (a * 2 + (b - before) * t + (before * 2 - a * 5 + b * 4 - after) * (t * t) +
				(a * 3 - before - b * 3 + after) * (t * t * t)) / 2;
			float distance = path.back().z + (point - path.back()).Length();
			path.push_back({step < 10 ? point : b, distance});
		}
	}
	return path;
}

Tween Tween::MoveThrough(Node* node, std::vector<Vector2> points, float seconds) {
	static const Motion motion = {
		[](Run& run) {
			run.points.insert(run.points.begin(), Vector2(GetNode(run).GetPosition()));
			run.points = MakePath(run.points);
		},
		[](Run& run, float ratio) {
			float wanted = run.points.back().z * ratio;
			size_t next = 1;
			while (next + 1 < run.points.size() && run.points[next].z < wanted) {
				next++;
			}
			Vector3 a = run.points[next - 1];
			Vector3 b = run.points[next];
			Place(run, ratio == 1 || a.z == b.z ? Vector2(b) : Lerp<Vector2>(a, b, (wanted - a.z) / (b.z - a.z)));
		}};
	if (points.empty()) {
		return {};
	}
	Tween tween = Tweens::Start(node, motion, {}, seconds);
	if (TweenRun* run = Tweens::Find(tween)) {
		run->points.assign(points.begin(), points.end());
	}
	return tween;
}

// --- there and back ---

namespace {
	// Where a punched node is: it swings less and less, and ends at rest. run.from is its place at rest; run.to the widest
	// swing and, as w, how many swings there are.
	TweenRun::Numbers Swing(Run& run, float ratio) {
		float out = ratio == 1 ? 0 : std::sin(ratio * pi * run.to.w) * (1 - ratio);
		return {run.from.x + run.to.x * out, run.from.y + run.to.y * out, run.from.z + run.to.z * out};
	}
}

Tween Tween::PunchScale(Node* node, Vector3 by, float seconds, int swings) {
	static const Motion motion = {
		[](Run& run) {
			Tweens::Relieve(run);
			run.from = GetNode(run).GetLocalScale();
		},
		[](Run& run, float ratio) { GetNode(run).SetLocalScale(Swing(run, ratio).AsVector3()); }};
	return Tweens::Start(node, motion, {by.x, by.y, by.z, float(swings)}, seconds).SetEase(Ease::Linear);
}

Tween Tween::PunchPosition(Node* node, Vector2 by, float seconds, int swings) {
	static const Motion motion = {
		[](Run& run) {
			Tweens::Relieve(run);
			run.from = GetNode(run).GetAnchoredPosition();
		},
		[](Run& run, float ratio) { GetNode(run).SetAnchoredPosition(Swing(run, ratio).AsVector2()); }};
	return Tweens::Start(node, motion, {by.x, by.y, 0, float(swings)}, seconds).SetEase(Ease::Linear);
}

// --- look and sound ---

Tween Tween::Tint(Graphic* graphic, Color to, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = Get<Graphic>(run).GetColor(); },
		[](Run& run, float ratio) { Get<Graphic>(run).SetColor(run.Between(ratio).AsColor()); }};
	return Tweens::Start(graphic, motion, to, seconds);
}

Tween Tween::Fade(Graphic* graphic, float alpha, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = Get<Graphic>(run).GetAlpha(); },
		[](Run& run, float ratio) { Get<Graphic>(run).SetAlpha(run.Between(ratio).x); }};
	return Tweens::Start(graphic, motion, alpha, seconds);
}

Tween Tween::Fade(CanvasGroup* group, float alpha, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = Get<CanvasGroup>(run).GetAlpha(); },
		[](Run& run, float ratio) { Get<CanvasGroup>(run).SetAlpha(run.Between(ratio).x); }};
	return Tweens::Start(group, motion, alpha, seconds);
}

Tween Tween::Fill(Image* image, float amount, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = Get<Image>(run).GetFillAmount(); },
		[](Run& run, float ratio) { Get<Image>(run).SetFillAmount(run.Between(ratio).x); }};
	return Tweens::Start(image, motion, amount, seconds);
}

Tween Tween::Volume(AudioPlayer* player, float to, float seconds) {
	static const Motion motion = {
		[](Run& run) { run.from = Get<AudioPlayer>(run).GetVolume(); },
		[](Run& run, float ratio) { Get<AudioPlayer>(run).SetVolume(run.Between(ratio).x); }};
	return Tweens::Start(player, motion, to, seconds);
}

// --- anything else ---

namespace {
	const Motion setting = {
		[](Run&) {},
		[](Run& run, float ratio) { run.isOver = !run.set(ratio) || run.isOver; }};
	const Motion waiting = {[](Run&) {}, [](Run&, float) {}};

	template <class Number>
	Tween StartSetting(Number from, Number to, float seconds, Action<Number> set) {
		Tween tween = Tweens::StartFree(setting, seconds);
		Tweens::Find(tween)->owner = AnyRef(set.GetOwner());
		Tweens::Find(tween)->set = [from, to, set = std::move(set)](float ratio) {
			if (set.IsOver()) {
				return false;
			}
			double value = from + (double(to) - from) * ratio;
			set(ratio == 1 ? to : std::is_integral_v<Number> ? Number(std::lround(value)) : Number(value));
			return true;
		};
		return tween;
	}
}

Tween Tween::Value(float from, float to, float seconds, Action<float> set) {
	return StartSetting(from, to, seconds, std::move(set));
}

Tween Tween::Count(int from, int to, float seconds, Action<int> set) {
	return StartSetting(from, to, seconds, std::move(set));
}

Tween Tween::DelayedCall(float seconds, Action<> call) {
	Tween tween = Tweens::StartFree(waiting, seconds);
	Tweens::Find(tween)->call = std::move(call);
	return tween;
}
