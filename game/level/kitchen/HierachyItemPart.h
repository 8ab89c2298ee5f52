#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/values/Vector.h"
#include "game/level/kitchen/components/SpineState.h"

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

class HierachyItem;
class ImageCollection;
class Node;
class Sprite;
struct CollectionItemPieceInfo;

namespace QuillBarrow {
	class PointerDownHandler;
	class SpineController;
	class SpineTimescaleDuration;
	struct RectTransformData;
}

// The speed and length of each animation, by its name. Null: as they are.
using TimescaleDurations = std::shared_ptr<std::map<std::string, QuillBarrow::SpineTimescaleDuration>>;

// One position of a kitchen item: a place on the grill, one of the plates. It is shown or hidden by itself, and its state is
// the animation that it plays (or, for a pile of pictures, the pile's state). Its item owns it.
class HierachyItemPart : public Object {
public:
	HierachyItemPart(Node* go, HierachyItem* item, int siblingIndex, bool notSetToSetupPoseWhenPlayAnim);
	~HierachyItemPart() override;

	const Ref<Node> go_s;
	HierachyItem* const item_s;
	const int SiblingIndex; // its position, from 0
	// When it last appeared or changed, in ticks of Clock::SteadyNow. The largest number until it first does.
	int64_t AfterActiveOrChangeStateTick;
	// Null unless it is a pile of pictures.
	std::unique_ptr<ImageCollection> collection;

	const std::string& GetName() const; // the item's
	int GetUpgradeIndex() const;        // the item's
	Vector3 ServeStartWorldPosition() const;

	// --- shown or hidden ---
	bool IsActive() const;
	// With events, the item's components hear of it first, even when nothing changes.
	void SetActive(bool active, bool withEvents = true);

	// --- state ---
	// Empty for a plain picture.
	std::string GetAnimationName() const;
	bool IsAnimationComplete() const;
	// True when it wasn't in this state. Raises an error for a plain picture.
	bool SetState(const std::string& animationName, bool loop = false, bool clearTrack = false);
	bool SetState(const PlaySpine& play, bool clearTrack = false) { return SetState(play.name, play.loop, clearTrack); }
	// An empty name matches everything, and so does an empty list.
	bool IsParamNullOrStateEquals(const std::string& animationName) const;
	bool IsParamNullOrStateEquals(const std::string& animationName, bool isComplete) const;
	bool IsParamNullOrStateEquals(const SpineState& state) const { return IsParamNullOrStateEquals(state.name, state.isComplete); }
	bool IsParamNullOrStateEquals(const std::vector<SpineState>& states) const;
	bool IsParamNegativeOrUpgradeIndexEquals(int value) const;

	// --- skeleton ---
	bool IsSpine() const { return animation != nullptr; }
	// Null when it isn't drawn by one.
	QuillBarrow::SpineController* GetSpine() const { return animation.get(); }
	void CheckAndThrowIfNotSpine(const std::string& text) const;
	// Nothing without a skeleton.
	void SetSpineAlpha(float alpha);
	std::string SpineInfo() const;

	// --- speeds and poses (HierachyItemPart.Speeds.cpp) ---
	// The speed of the whole skeleton; 0 holds it still. Raises an error without a skeleton.
	float GetSpineSkeletonTimeScale() const;
	void SetSpineSkeletonTimeScale(float value);
	bool IsParamNegativeOrSpineSkeletonTimeScaleEquals(int value) const;
	// How far the present animation has come, from 0 to 1; -1 without one.
	float GetSpinePercent() const;
	TimescaleDurations GetDefaultTimescaleDurations() const;
	TimescaleDurations GetCurrentTimescaleOnStartData() const;
	// The speeds hold from the next animation on; instant: also for the present one.
	void SetTimescaleOnStartData(TimescaleDurations data, bool instant);
	// When each animation counts as over, in its own seconds.
	void SetAnimationEndData(std::shared_ptr<std::map<std::string, float>> endTimes);
	void SetPoseAtPercent(int percent);
	void PauseAndSetPoseAtPercent(int percent);
	void ResumeSpine();
	// Lets the skeleton run for a second although the level is paused. For tutorials.
	void UnPauseAndSetPoseAtPercentAndDelayToPause(int percent);

	// --- burning (HierachyItem.Cooking.cpp) ---
	// A moment of grace: the food burns unless somebody takes it.
	void DelayBurnt(const std::string& burntAnimation);
	void CancelLeanDelayBurnt();

	// --- look ---
	// Numbers of the second one that aren't 0 replace those of the first.
	void ApplyTransform(const QuillBarrow::RectTransformData& rect, const QuillBarrow::RectTransformData* onThisScreen = nullptr);
	void UpdateSprite(Sprite* sprite);
	void GenerateImageColllection(const std::vector<CollectionItemPieceInfo>& pieces, std::shared_ptr<const std::map<std::string, std::vector<bool>>> states);
	void PlayClickEffect();
	bool PlayLaunchEffect();
	// True hides the part until its unlock effect; false shows it again.
	void SetAwaitsUnlockEffect(bool awaits);
	void PlayEffectUnlockNew();
	void GrowIn();

	// --- wiring, for its item ---
	void AddClickEvents(bool click, bool doubleClick, bool pointerDown, bool doubleClickHasDelay);
	void RegisterEvents();

private:
	void MakeSpine(bool notSetToSetupPoseWhenPlayAnim);
	void MeasureScale();
	void OnPress();

	std::unique_ptr<QuillBarrow::SpineController> animation;
	Ref<QuillBarrow::PointerDownHandler> pointerDownHandler;
	// When the part was last touched, in seconds of real time. -1 once it has come, gone or changed: both taps of a double one
	// must mean the same food.
	double lastPress = -1;
	Vector3 restScale; // its size, whatever effect is shrinking or growing it
	Vector3 scaleEffectVector;
	int leanDelayBurnt = -1; // the tween that waits before the food burns
	RoutineHandle scaleUp_CRT; // it grows out of nothing
	bool awaitsUnlockEffect = false;
};
