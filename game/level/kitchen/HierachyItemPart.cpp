/*
 * Ties one position of a kitchen item to its node: it builds the skeleton's controller if there is
 * one, shows or hides the node, changes its state and passes touches and animation events to the
 * item. A state lives in the picture collection if the part has one, otherwise in the controller,
 * and a part with neither can't take a state. Showing, hiding and changing state also drop the
 * pending burn or the remembered tap where these belong to the earlier food. The item must have
 * its name before it makes its parts, since the speeds are looked up by it.
 */
#include "game/level/kitchen/HierachyItemPart.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/motion/SkeletonView.h"
#include "engine/ui/Image.h"
#include "engine/values/Clock.h"
#include "engine/values/Format.h"
#include "game/foundation/RectTransformData.h"
#include "game/foundation/Utilities.Logs.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/kitchen/HierachyItem.h"
#include "game/level/kitchen/ImageCollection.h"
#include "game/level/testers/Hero.h"
#include "game/ui/effects/SpineController.h"
#include "game/ui/input/PointerDownHandler.h"

#include <algorithm>

HierachyItemPart::HierachyItemPart(Node* go, HierachyItem* item, int siblingIndex, bool notSetToSetupPoseWhenPlayAnim)
	: go_s(go), item_s(item), SiblingIndex(siblingIndex), AfterActiveOrChangeStateTick(DateTime::Max().Ticks()) {
	MeasureScale();
	MakeSpine(notSetToSetupPoseWhenPlayAnim);
}

HierachyItemPart::~HierachyItemPart() {
	// The waiting burn and the growth are run from outside the part, so both are ended before it
	// goes.
	CancelLeanDelayBurnt();
	scaleUp_CRT.Stop();
}

// The speeds must be known before the first animation starts.
void HierachyItemPart::MakeSpine(bool notSetToSetupPoseWhenPlayAnim) {
	auto* skeleton = go_s->Get<SkeletonView>();
	// A part without a skeleton keeps a null controller, and that null is what the other methods
	// test.
	if (!skeleton) {
		return;
	}
	if (!skeleton->IsEnabled()) {
		throw Error(go_s->name + ": its SkeletonView must be enabled; build its bundle again");
	}
	skeleton->SetTappable(false);
	animation = std::make_unique<QuillBarrow::SpineController>(skeleton, SPINE_TAG::GAMEPLAY);
	animation->NotSetToSetupPose = notSetToSetupPoseWhenPlayAnim;
	Gameplay::ConfigsManager::Instance()->UpdateLevelsSpineTimescale(item_s, animation.get(), GetName());
	if (Gameplay::GameplayManager::IsEndless) {
		Gameplay::GameplayDataManager::Instance()->UpdateTimeBurnInEndless(item_s, animation.get());
	}
	item_s->RegisterTimescaleOnStartAnimation(animation.get());
}

void HierachyItemPart::MeasureScale() {
	// Takes the present scale for the resting one, so no effect may be changing it at this moment.
	// A resting x of 2 gives 1.6 for the click effect.
	restScale = go_s->GetLocalScale();
	scaleEffectVector = {0.8f * restScale.x, 0.8f * restScale.y, 1};
}

const std::string& HierachyItemPart::GetName() const {
	return item_s->Name;
}

int HierachyItemPart::GetUpgradeIndex() const {
	return item_s->UpgradeIndex;
}

Vector3 HierachyItemPart::ServeStartWorldPosition() const {
	return item_s->ServeStartWorldPosition(this);
}

// --- shown or hidden ---

bool HierachyItemPart::IsActive() const {
	return go_s && go_s->IsActive();
}

void HierachyItemPart::SetActive(bool active, bool withEvents) {
	if (withEvents) {
		// The item is told before the node changes, so its handlers still find the part in its old
		// visibility.
		active ? item_s->OnBeforeActive(this) : item_s->OnBeforeInactive(this);
	}
	go_s->SetActive(active);
	// Food that was about to burn, or was tapped once, is no longer the same after the part is
	// shown or hidden.
	CancelLeanDelayBurnt();
	lastPress = -1;
	if (active) {
		AfterActiveOrChangeStateTick = Clock::SteadyNow().Ticks();
	}
}

// --- state ---

std::string HierachyItemPart::GetAnimationName() const {
	// The collection goes first here and in SetState, so both speak of the same state.
	if (collection) {
		return collection->GetState();
	}
	return animation ? animation->GetCurrent() : "";
}

bool HierachyItemPart::IsAnimationComplete() const {
	return animation && animation->IsComplete();
}

bool HierachyItemPart::SetState(const std::string& animationName, bool loop, bool clearTrack) {
	if (animationName != GetAnimationName()) {
		CancelLeanDelayBurnt(); // or it would burn the next food, which may be in the same state by then
	}
	bool isChanged;
	// A collection has no tracks or loops, so loop and clearTrack count only for a skeleton.
	if (collection) {
		isChanged = collection->Update(animationName);
	} else {
		if (!animation) {
			throw Error(GetName() + " is Image but it called SetState like Spine/Collection!");
		}
		if (clearTrack) {
			animation->ClearTrack();
		}
		// PauseAndSetPoseAtPercent leaves the speed at 0, and the new animation would stand still.
		// Other speeds are kept.
		if (animation->GetSkeletonTimescale() == 0) {
			animation->SetSkeletonTimescale(1);
		}
		isChanged = loop ? animation->PlayLoop(animationName, true) : animation->Play(animationName, true);
	}
	if (isChanged) {
		// A tap on the former food must not pair with one on the new.
		lastPress = -1;
		if (Gameplay::Hero::LogChangeSpineState()) {
			QuillBarrow::Utilities::LogBlue(GetName(), "state: " + animationName);
		}
	}
	AfterActiveOrChangeStateTick = Clock::SteadyNow().Ticks();
	return isChanged;
}

bool HierachyItemPart::IsParamNullOrStateEquals(const std::string& animationName) const {
	return animationName.empty() || GetAnimationName() == animationName;
}

// Pictures have nothing to complete.
bool HierachyItemPart::IsParamNullOrStateEquals(const std::string& animationName, bool isComplete) const {
	// With isComplete false the progress doesn't matter, so a finished animation matches as well.
	return animationName.empty() || (GetAnimationName() == animationName && (!isComplete || collection || IsAnimationComplete()));
}

bool HierachyItemPart::IsParamNullOrStateEquals(const std::vector<SpineState>& states) const {
	// One matching state is enough.
	return states.empty() || std::ranges::any_of(states, [this](const SpineState& state) { return IsParamNullOrStateEquals(state); });
}

bool HierachyItemPart::IsParamNegativeOrUpgradeIndexEquals(int value) const {
	return value < 0 || value == GetUpgradeIndex();
}

// --- skeleton ---

void HierachyItemPart::CheckAndThrowIfNotSpine(const std::string& text) const {
	if (!animation) {
		throw Error(GetName() + " is not spine but you config like a spine! " + text);
	}
}

void HierachyItemPart::SetSpineAlpha(float alpha) {
	if (animation) {
		animation->SetAlpha(alpha);
	}
}

std::string HierachyItemPart::SpineInfo() const {
	return Format("active = {0}, anim = {1}, anim percent = {2}, alpla = {3}, freeze = {4}, completed = {5}, sibIdx = {6}, go = {7}, scale = {8}, pos = {9}",
		IsActive(), GetAnimationName(), GetSpinePercent(), animation ? animation->GetAlpha() : 1, animation && animation->IsPausing(),
		IsAnimationComplete(), SiblingIndex, go_s->name, Describe(go_s->GetLocalScale()), Describe(go_s->GetLocalPosition()));
}

// --- look ---

void HierachyItemPart::ApplyTransform(const QuillBarrow::RectTransformData& rect, const QuillBarrow::RectTransformData* onThisScreen) {
	rect.ApplyToGo(go_s);
	// The second set goes on top of the first, so it must come later. The resting scale is
	// measured after both, or the effects would return to the old size.
	if (onThisScreen) {
		onThisScreen->ApplyToGoIfHasValue(go_s);
	}
	MeasureScale();
}

void HierachyItemPart::UpdateSprite(Sprite* sprite) {
	if (Image* image = go_s->Get<Image>()) {
		image->SetSprite(sprite);
	}
}

// --- wiring ---

void HierachyItemPart::AddClickEvents(bool click, bool doubleClick, bool pointerDown, bool doubleClickHasDelay) {
	if (go_s->GetChildCount() == 0) {
		throw Error("HierachyItemPart This item has click events but has no Touch Area: " + GetName());
	}
	// The last child is taken for the touch area, so nothing may be placed behind it before this
	// call.
	pointerDownHandler = go_s->GetChildren().back()->Get<QuillBarrow::PointerDownHandler>();
	if (!pointerDownHandler) {
		throw Error("This item has click events but has no PointerDownHandler component: " + GetName());
	}
	if (click) {
		pointerDownHandler->AddAction(1, {this, [this] { item_s->OnClick(this); }});
	}
	if (pointerDown) {
		pointerDownHandler->AddAction(0, {this, [this] { item_s->OnPointerDown(this); }});
	}
	// With the delay, the handler itself reports the double tap. Without it every press goes to
	// OnPress, which compares the times.
	if (doubleClick && doubleClickHasDelay) {
		pointerDownHandler->AddAction(2, {this, [this] { item_s->OnDoubleClick(this); }});
	} else if (doubleClick) {
		pointerDownHandler->AddAction(0, {this, &HierachyItemPart::OnPress});
	}
}

void HierachyItemPart::OnPress() {
	double now = Time::real;
	// Burnt food can only be thrown away, so two slow taps will do for that. Not where it loses the level.
	bool isUnhurried = item_s->IsBurntAnim(GetAnimationName()) && !Gameplay::GameplayManager::Instance()->IsMode(MODE_GAMEPLAY::NO_TRASH);
	// Normally taps at 10.0 and 10.4 seconds make a double one, those at 10.0 and 10.6 don't.
	// After a reset to -1 the gap is at least a second, so a first tap misses the 0.5 limit.
	bool isDouble = now - lastPress < (isUnhurried ? QuillBarrow::PointerDownHandler::UNHURRIED : 0.5);
	// Stored before the item is told: if the item then changes this part's state, the reset to -1
	// must be what remains.
	lastPress = now;
	if (isDouble) {
		item_s->OnDoubleClick(this);
	}
}

void HierachyItemPart::RegisterEvents() {
	// The collection must exist by now to be heard. A picture has no running time, so each change
	// reports start and then complete at once, both with a null track entry that the item's
	// handlers must accept.
	if (collection) {
		collection->AddOnChangeStateAction({this, [this] { item_s->AnimationState_Start(this, nullptr); }});
		collection->AddOnChangeStateAction({this, [this] { item_s->AnimationState_Complete(this, nullptr); }});
	} else if (animation) {
		animation->AddStartAction({this, [this](TrackEntry& entry) { item_s->AnimationState_Start(this, &entry); }});
		animation->AddCompleteAction({this, [this](TrackEntry& entry) { item_s->AnimationState_Complete(this, &entry); }});
	}
}
