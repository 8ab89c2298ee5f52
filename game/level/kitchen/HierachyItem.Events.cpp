#include "game/level/GameplayManager.h"
#include "game/level/kitchen/HierachyItem.h"
#include "game/level/kitchen/RestaurantItemComponentsContainer.h"

using Container = Gameplay::RestaurantItemComponentsContainer;

// --- wiring ---

// Handlers run in the order in which their components stand in the file.
void HierachyItem::SetupComponent() {
	static const std::map<std::string_view, void (*)(HierachyItem& item)> setups = {
		{Container::RI, [](HierachyItem& item) { item.Setup_RestaurantItemData(); }},
		{Container::COIWCS, [](HierachyItem& item) { item.Setup_CreateOtherItemWhenChangeStateData(); }},
		{Container::CSS, [](HierachyItem& item) { item.Setup_CreationSpineStateData(); }},
		{Container::ITCS, [](HierachyItem& item) { item.Setup_InteractToChangeStateData(); }},
		{Container::ITCOI, [](HierachyItem& item) { item.Setup_InteractToCreateOtherItemData(); }},
		{Container::ITH, [](HierachyItem& item) { item.Setup_InteractToHideData(); }},
		{Container::ITS, [](HierachyItem& item) { item.Setup_InteractToServeData(); }},
		{Container::SF, [](HierachyItem& item) { item.Setup_StateFlowData(); }},
		{Container::SFT, [](HierachyItem& item) { item.Setup_ShowFoodTimerData(); }},
		{Container::CSTCS, [](HierachyItem& item) { item.Setup_ChangeStateToChangeStateData(item.container_s->changeStateToChangeStateData); }},
		{Container::AM, [](HierachyItem& item) { item.Setup_AnimationMeaning(); }},
		{Container::C, [](HierachyItem& item) { item.Setup_Couple(); }},
		{Container::CI, [](HierachyItem& item) { item.Setup_CollectionItem(); }},
		{Container::DF, [](HierachyItem& item) { item.Setup_ChangeStateToChangeStateData(item.container_s->drinkFallData); }},
		{Container::SC, [](HierachyItem& item) { item.Setup_SpineComplete(); }},
		{Container::SM, [](HierachyItem& item) { item.Setup_SoundMaster(); }},
		{Container::IBL, [](HierachyItem& item) { item.Setup_ImageByLevelData(); }},
		{Container::SI, [](HierachyItem& item) { item.Setup_SmokeItem(); }},
	};
	for (const std::string& tag : container_s->componentOrderList) {
		auto setup = setups.find(tag);
		if (setup != setups.end()) {
			setup->second(*this);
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
		} else if (type == USER_INTERACTION_TYPE::CLICK) { // in lessons, any single tap
			onPointerDown.IsEmpty() ? OnClick(touched) : OnPointerDown(touched);
		}
	}};
}
