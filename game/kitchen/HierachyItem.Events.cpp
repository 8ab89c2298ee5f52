#include "game/kitchen/HierachyItem.h"
#include "game/kitchen/RestaurantItemComponentsContainer.h"
#include "game/level/GameplayManager.h"

using Container = Gameplay::RestaurantItemComponentsContainer;

// --- wiring ---

// Handlers run in the order in which their components stand in the file.
void HierachyItem::SetupComponent() {
	const std::map<std::string_view, std::function<void()>> setups = {
		{Container::RI, [this] { Setup_RestaurantItemData(); }},
		{Container::COIWCS, [this] { Setup_CreateOtherItemWhenChangeStateData(); }},
		{Container::CSS, [this] { Setup_CreationSpineStateData(); }},
		{Container::ITCS, [this] { Setup_InteractToChangeStateData(); }},
		{Container::ITCOI, [this] { Setup_InteractToCreateOtherItemData(); }},
		{Container::ITH, [this] { Setup_InteractToHideData(); }},
		{Container::ITS, [this] { Setup_InteractToServeData(); }},
		{Container::SF, [this] { Setup_StateFlowData(); }},
		{Container::SFT, [this] { Setup_ShowFoodTimerData(); }},
		{Container::CSTCS, [this] { Setup_ChangeStateToChangeStateData(container_s->changeStateToChangeStateData); }},
		{Container::AM, [this] { Setup_AnimationMeaning(); }},
		{Container::C, [this] { Setup_Couple(); }},
		{Container::CI, [this] { Setup_CollectionItem(); }},
		{Container::DF, [this] { Setup_ChangeStateToChangeStateData(container_s->drinkFallData); }},
		{Container::SC, [this] { Setup_SpineComplete(); }},
		{Container::SM, [this] { Setup_SoundMaster(); }},
		{Container::IBL, [this] { Setup_ImageByLevelData(); }},
		{Container::SI, [this] { Setup_SmokeItem(); }},
	};
	for (const std::string& tag : container_s->componentOrderList) {
		auto setup = setups.find(tag);
		if (setup != setups.end()) {
			setup->second();
		}
	}
	for (const auto& part : parts) {
		RegisterEvents(part.get());
	}
}

void HierachyItem::RegisterEvents(HierachyItemPart* part) {
	bool click = !onClick.IsEmpty();
	bool doubleClick = !onDoubleClick.IsEmpty();
	bool pointerDown = !onPointerDown.IsEmpty();
	if (click || doubleClick || pointerDown) {
		part->AddClickEvents(click, doubleClick, pointerDown, container_s->restaurantItemData->doubleClickHasDelay);
	}
	part->RegisterEvents();
}

// --- raising ---

void HierachyItem::OnBeforeActive(HierachyItemPart* part) {
	onBeforeActive.Raise(part);
}

void HierachyItem::OnBeforeInactive(HierachyItemPart* part) {
	onBeforeInactive.Raise(part);
}

void HierachyItem::AnimationState_Start(HierachyItemPart* part, TrackEntry* entry) {
	onAnimationState_Start.Raise(part, entry);
}

void HierachyItem::AnimationState_Complete(HierachyItemPart* part, TrackEntry* entry) {
	onAnimationState_Complete.Raise(part, entry);
}

void HierachyItem::OnPointerDown(HierachyItemPart* part) {
	Touch(onPointerDown, part);
}

void HierachyItem::OnClick(HierachyItemPart* part) {
	Touch(onClick, part);
}

void HierachyItem::OnDoubleClick(HierachyItemPart* part) {
	Touch(onDoubleClick, part);
}

void HierachyItem::Touch(const Listeners<HierachyItemPart*>& event, HierachyItemPart* part) {
	// Before the level runs nothing cooks and no gauge appears.
	if (!Gameplay::GameplayManager::LevelStarted) {
		return;
	}
	event.Raise(part);
	if (container_s->restaurantItemData->clickEffect) {
		part->PlayClickEffect();
	}
}

Action<> HierachyItem::GetAction(USER_INTERACTION_TYPE type, int partIndex, HierachyItemPart* part) {
	return {this, [this, type, partIndex, given = Ref(part)] {
		HierachyItemPart* touched = given ? given.Get() : GetPart(partIndex);
		if (type == USER_INTERACTION_TYPE::DOUBLE_CLICK) {
			OnDoubleClick(touched);
		} else if (type == USER_INTERACTION_TYPE::CLICK) {
			onPointerDown.IsEmpty() ? OnClick(touched) : OnPointerDown(touched);
		}
	}};
}
