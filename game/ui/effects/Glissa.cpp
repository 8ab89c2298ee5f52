#include "game/ui/effects/Glissa.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <set>

// Steps all tweens, once in each frame.
class GlissaDriver : public Component {
protected:
	void OnUpdate() override { Glissa::Update(); }

	COMPONENT(GlissaDriver, Component)
};
REGISTER(GlissaDriver)

namespace {
	const int maxTweens = 1000;
	const unsigned mostStarts = 32767; // more would make ids negative
	const unsigned noStart = ~0u;

	int tweenMaxSearch = -1; // the highest place that may be in use
	int startSearch = 0;     // where to look for a free one
	unsigned starts = 0;
	std::set<TWEEN_TAG> pausingTags;

	std::array<GlissaDescr, maxTweens>& Tweens() {
		static std::array<GlissaDescr, maxTweens> tweens;
		return tweens;
	}

	// Those in use. A callback may start and end others meanwhile.
	template <class Function>
	void ForEach(Function&& function) {
		for (int i = 0; i <= tweenMaxSearch && i < maxTweens; i++) {
			if (GlissaDescr& tween = Tweens()[i]; tween.toggle) {
				function(tween);
			}
		}
	}

	// There and back, less far each time.
	float Swing(float ratio) {
		return std::sin(ratio * 18.849556f) * (1 - ratio);
	}

	// By GlissaType.
	const EaseFunction eases[] = {
		Ease::Linear, Ease::Linear, Ease::OutQuad, Ease::InQuad, Ease::InOutQuad, Ease::InCubic, Ease::OutCubic, Ease::InOutCubic,
		Ease::InQuart, Ease::OutQuart, Ease::InOutQuart, Ease::InQuint, Ease::OutQuint, Ease::InOutQuint, Ease::InSine, Ease::OutSine,
		Ease::InOutSine, Ease::InExpo, Ease::OutExpo, Ease::InOutExpo, Ease::InCirc, Ease::OutCirc, Ease::InOutCirc, Ease::InBounce,
		Ease::OutBounce, Ease::InOutBounce, Ease::InBack, Ease::OutBack, Ease::InOutBack, Ease::InElastic, Ease::OutElastic,
		Ease::InOutElastic, Ease::Spring, Swing, Swing,
	};
	static_assert(std::size(eases) == size_t(GlissaType::once));
}

// --- one tween ---

GlissaDescr* GlissaDescr::setTag(TWEEN_TAG newTag) {
	tag = newTag;
	if (pausingTags.contains(tag)) {
		Pause();
	} else {
		Resume();
	}
	return this;
}

GlissaDescr* GlissaDescr::setDelay(float seconds) {
	delay = seconds;
	return this;
}

GlissaDescr* GlissaDescr::setEase(GlissaType easeType) {
	ease = easeType < GlissaType::once ? eases[int(easeType)] : Ease::Linear;
	return this;
}

GlissaDescr* GlissaDescr::setLoopType(GlissaType newLoopType) {
	loopType = newLoopType;
	return this;
}

GlissaDescr* GlissaDescr::setLoopPingPong() {
	loopCount = loopCount == 0 ? -1 : loopCount;
	return setLoopType(GlissaType::pingPong);
}

GlissaDescr* GlissaDescr::setLoopPingPong(int loops) {
	loopCount = loops == -1 ? -1 : loops * 2;
	return setLoopType(GlissaType::pingPong);
}

GlissaDescr* GlissaDescr::setUseEstimatedTime(bool isRealTime) {
	useEstimatedTime = isRealTime;
	return this;
}

GlissaDescr* GlissaDescr::setOnComplete(Action<> callback) {
	onComplete = std::move(callback);
	return this;
}

GlissaDescr* GlissaDescr::setOnUpdate(Action<float> callback) {
	onUpdate = std::move(callback);
	return this;
}

void GlissaDescr::Pause() {
	if (direction != 0) {
		directionLast = direction;
		direction = 0;
	}
}

void GlissaDescr::Resume() {
	if (direction == 0) {
		direction = directionLast;
	}
}

void GlissaDescr::Begin() {
	hasBegun = true;
	switch (type) {
	case Kind::Move: from = trans->GetPosition(); break;
	case Kind::MoveX: from.x = trans->GetPosition().x; break;
	case Kind::MoveY: from.x = trans->GetPosition().y; break;
	case Kind::MoveLocalY: from.x = trans->GetLocalPosition().y; break;
	case Kind::Scale: from = trans->GetLocalScale(); break;
	case Kind::Call:
	case Kind::Value: break;
	}
}

void GlissaDescr::Show(float ratio) {
	Vector3 value = Lerp(from, to, ease(ratio));
	Vector3 place = type == Kind::MoveLocalY ? trans->GetLocalPosition() : trans->GetPosition();
	switch (type) {
	case Kind::Move: trans->SetPosition(value); break;
	case Kind::MoveX: trans->SetPosition({value.x, place.y, place.z}); break;
	case Kind::MoveY: trans->SetPosition({place.x, value.x, place.z}); break;
	case Kind::MoveLocalY: trans->SetLocalPosition({place.x, value.x, place.z}); break;
	case Kind::Scale: trans->SetLocalScale(value); break;
	case Kind::Call:
	case Kind::Value: break;
	}
	Guard("Glissa", [&] { onUpdate(value.x); });
}

// Whether it is over.
bool GlissaDescr::Step() {
	if (!trans) {
		return true;
	}
	auto isHeld = [](const Object* object) { return object && object->IsHeldInTree(); };
	if (startedIn == Time::frame || isHeld(trans) || isHeld(onUpdate.GetOwner()) || isHeld(onComplete.GetOwner())) {
		return false;
	}
	float seconds = useEstimatedTime ? Time::unscaledDelta : Time::delta;
	if (direction == 0 || delay > 0) {
		delay -= seconds;
		return false;
	}
	if (!hasBegun) {
		Begin();
	}
	passed = std::clamp(passed + seconds * direction, 0.f, time);
	int id = GetUniqueId();
	Show(time > 0 ? passed / time : 1);
	bool isCancelled = GetUniqueId() != id; // by its own callback
	return !isCancelled && IsAtEnd() && EndLoop();
}

bool GlissaDescr::IsAtEnd() const {
	return direction > 0 ? passed >= time : direction < 0 && passed <= 0;
}

// Whether that was the last one.
bool GlissaDescr::EndLoop() {
	if (loopCount >= 0) {
		loopCount--;
	}
	if (loopType == GlissaType::pingPong) {
		direction = -direction;
	} else {
		passed = 0;
	}
	return loopCount == 0 || loopType == GlissaType::once;
}

// --- all of them ---

Node* Glissa::GetDriver() {
	static Ref<Node> driver;
	if (!driver) {
		driver = Node::Create("~Glissa");
		driver->Add<GlissaDriver>();
		driver->SurviveSceneChange();
	}
	return driver;
}

GlissaDescr& Glissa::Take() {
	for (int i = 0; i < maxTweens; i++) {
		int place = (startSearch + i) % maxTweens;
		GlissaDescr& tween = Tweens()[place];
		if (!tween.toggle) {
			startSearch = place + 1;
			tweenMaxSearch = std::max(tweenMaxSearch, std::min(place + 1, maxTweens - 1));
			starts = starts < mostStarts ? starts + 1 : 0;
			tween.Reset(place, starts);
			return tween;
		}
	}
	throw Error("Glissa - You have run out of available spaces for tweening. ");
}

void GlissaDescr::Reset(unsigned place, unsigned start) {
	toggle = true;
	passed = 0;
	_id = place;
	counter = start;
	startedIn = Time::frame;
	hasBegun = false;
	useEstimatedTime = false;
	delay = 0;
	direction = 1;
	directionLast = 1;
	loopCount = 0;
	loopType = GlissaType::once;
	ease = Ease::Linear;
}

void Glissa::Free(GlissaDescr& tween) {
	tween.toggle = false;
	tween.counter = noStart;
	tween.trans = nullptr;
	tween.onUpdate = nullptr;
	tween.onComplete = nullptr;
	startSearch = int(tween._id) + 1 < tweenMaxSearch ? tween._id : 0;
}

Ref<GlissaDescr> Glissa::Start(Node* target, GlissaDescr::Kind type, Vector3 from, Vector3 to, float time) {
	if (!target) {
		return nullptr;
	}
	GetDriver();
	GlissaDescr& tween = Take();
	tween.trans = target;
	tween.type = type;
	tween.from = from;
	tween.to = to;
	tween.time = std::max(time, 0.f);
	tween.setTag(TWEEN_TAG::TWEEN_TAG_COUNT);
	if (time <= 0 && tween.direction != 0) {
		tween.Begin();
		tween.Show(1);
	}
	return &tween;
}

void Glissa::Update() {
	struct Ended {
		GlissaDescr* tween;
		int id;
	};
	static std::vector<Ended> ended;
	ended.clear();
	int highest = -1;
	ForEach([&](GlissaDescr& tween) {
		highest = int(tween._id);
		int id = tween.GetUniqueId();
		if (tween.Step()) {
			ended.push_back({&tween, id});
		}
	});
	tweenMaxSearch = highest;
	for (auto [tween, id] : ended) {
		if (tween->GetUniqueId() != id) {
			continue; // cancelled by a callback
		}
		Action<> onComplete = tween->trans ? tween->onComplete : nullptr;
		Free(*tween);
		Guard("Glissa", onComplete);
	}
}

// --- starting ---

Ref<GlissaDescr> Glissa::delayedCall(float delayTime, Action<> callback) {
	return Start(GetDriver(), GlissaDescr::Kind::Call, {}, {}, delayTime)->setOnComplete(std::move(callback));
}

Ref<GlissaDescr> Glissa::value(float from, float to, float time) {
	return value(GetDriver(), from, to, time);
}

Ref<GlissaDescr> Glissa::value(Node* target, float from, float to, float time) {
	return Start(target, GlissaDescr::Kind::Value, {from, 0}, {to, 0}, time);
}

Ref<GlissaDescr> Glissa::value(Node* target, Action<float> callback, float from, float to, float time) {
	Ref<GlissaDescr> tween = value(target, from, to, time);
	return tween ? tween->setOnUpdate(std::move(callback)) : nullptr;
}

Ref<GlissaDescr> Glissa::move(Node* target, Vector3 to, float time) {
	return Start(target, GlissaDescr::Kind::Move, {}, to, time);
}

Ref<GlissaDescr> Glissa::moveX(Node* target, float to, float time) {
	return Start(target, GlissaDescr::Kind::MoveX, {}, {to, 0}, time);
}

Ref<GlissaDescr> Glissa::moveY(Node* target, float to, float time) {
	return Start(target, GlissaDescr::Kind::MoveY, {}, {to, 0}, time);
}

Ref<GlissaDescr> Glissa::moveLocalY(Node* target, float to, float time) {
	return Start(target, GlissaDescr::Kind::MoveLocalY, {}, {to, 0}, time);
}

Ref<GlissaDescr> Glissa::moveAnchorPositionY(Node* target, float to, float time) {
	if (!target) {
		return nullptr;
	}
	Vector2 start = target->GetAnchoredPosition();
	Action<float> put(target, [target, x = start.x](float y) { target->SetAnchoredPosition({x, y}); });
	return value(target, std::move(put), start.y, to, time);
}

Ref<GlissaDescr> Glissa::scale(Node* target, Vector3 to, float time) {
	return Start(target, GlissaDescr::Kind::Scale, {}, to, time);
}

// --- stopping, pausing and asking ---

void Glissa::cancel(const Node* target) {
	if (target) {
		ForEach([&](GlissaDescr& tween) {
			if (tween.trans.Get() == target) {
				Free(tween);
			}
		});
	}
}

void Glissa::cancel(int uniqueId) {
	if (uniqueId < 0 || (uniqueId & 0xFFFF) >= maxTweens) {
		return;
	}
	GlissaDescr& tween = Tweens()[uniqueId & 0xFFFF];
	if (tween.toggle && tween.GetUniqueId() == uniqueId) {
		Free(tween);
	}
}

bool Glissa::isTweening(const Node* target) {
	bool isFound = false;
	ForEach([&](GlissaDescr& tween) { isFound |= target && tween.trans.Get() == target; });
	return isFound;
}

void Glissa::PauseAll(TWEEN_TAG tag) {
	AddPausingTag(tag, true);
	ForEach([&](GlissaDescr& tween) {
		if (tween.tag == tag) {
			tween.Pause();
		}
	});
}

void Glissa::ResumeAll(TWEEN_TAG tag) {
	AddPausingTag(tag, false);
	ForEach([&](GlissaDescr& tween) {
		if (tween.tag == tag) {
			tween.Resume();
		}
	});
}

void Glissa::CancelAll(TWEEN_TAG tag) {
	pausingTags.clear(); // or the next level would start frozen
	ForEach([&](GlissaDescr& tween) {
		if (tween.tag == tag) {
			Free(tween);
		}
	});
}

void Glissa::AddPausingTag(TWEEN_TAG tag, bool isAdd) {
	if (isAdd) {
		pausingTags.insert(tag);
	} else {
		pausingTags.erase(tag);
	}
}
