/*
 * Builds an item's parts from the scene's nodes, finds and changes them by state or position, and
 * prepares them for each level. The constructor makes the parts and then wires the components;
 * OnSetupLevel later decides how many parts are allowed and shown. Most other methods go through
 * the parts in order of position, so the lowest index wins. CurrentQuantity limits what a level
 * may create, while Count is what exists.
 */
#include "game/level/kitchen/HierachyItem.h"

#include "engine/core/Node.h"
#include "game/foundation/ExceptionMan.h"
#include "game/foundation/Utilities.Logs.h"
#include "game/foundation/Utilities.Nodes.h"
#include "game/level/APIManager.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/kitchen/GeneralResourcesManager.h"
#include "game/level/kitchen/RestaurantController.h"
#include "game/level/kitchen/RestaurantUpgradeManager.h"
#include "game/level/testers/Hero.h"

#include <algorithm>

using Gameplay::RestaurantItemComponentsContainer;
using GlobalQuills::ExceptionMan::GetException_File;

HierachyItem::HierachyItem(const std::string& name, Node* go, Gameplay::RestaurantController* controller,
	std::shared_ptr<RestaurantItemComponentsContainer> container)
	: Name(name), container_s(std::move(container)) {
	// Shared by all items, and set before the parts and components are built so that their set-up
	// can use it.
	controller_s = controller;
	BuildParts(go);
	SetupComponent();
}

HierachyItem::~HierachyItem() = default;

// --- parts ---

void HierachyItem::BuildParts(Node* go) {
	const RestaurantItemData& data = *container_s->restaurantItemData;
	bool keepsPose = data.notSetToSetupPoseWhenPlayAnim;
	// With a single position the node itself is the part, whatever children it has. Otherwise each
	// child becomes one, and the number of parts follows the children.
	if (data.GetTotalPositions() == 1) {
		parts.push_back(std::make_unique<HierachyItemPart>(go, this, 0, keepsPose));
		AddTouchArea(go, 0);
		return;
	}
	// The objects stand as they are drawn; the list is by position.
	auto children = go->GetChildren();
	if (data.inverveOrder) {
		// Of three children, the last one drawn becomes part 0 and the first one part 2.
		std::ranges::reverse(children);
	}
	for (Node* child : children) {
		int index = int(parts.size());
		parts.push_back(std::make_unique<HierachyItemPart>(child, this, index, keepsPose));
		AddTouchArea(child, index);
	}
}

void HierachyItem::AddTouchArea(Node* go, int index) {
	const auto& touchAreas = container_s->restaurantItemData->touchAreas;
	// No areas at all is allowed. Once there are some, each part needs its own: with 3 areas, a
	// fourth child raises the error.
	if (touchAreas.empty()) {
		return;
	}
	if (size_t(index) >= touchAreas.size()) {
		throw GetException_File(LoadRestaurantManager::ItemsFilepath, "Overflow index of Touch Area", "Item: " + Name,
			"Total child: " + ToText(touchAreas.size()), "You used wrong index: " + ToText(index));
	}
	Node* touchArea = GeneralResourcesManager::Instance()->GetTouchAreaGo()->Clone(go);
	touchAreas[index].ApplyToGo(touchArea);
}

HierachyItemPart* HierachyItem::GetPart(int index) const {
	if (index < 0 || index >= Count()) {
		throw GetException_File(LoadRestaurantManager::ItemsFilepath, "GetPart", Name + " is out of index: " + ToText(index),
			"Total is: " + ToText(Count()));
	}
	return parts[index].get();
}

bool HierachyItem::IsActive(int index) const {
	return GetPart(index)->IsActive();
}

int HierachyItem::ActiveCount() const {
	return int(std::ranges::count_if(parts, [](const auto& part) { return part->IsActive(); }));
}

HierachyItemPart* HierachyItem::FindActive(bool active, const SpineState& state) const {
	for (const auto& part : parts) {
		// Both conditions must hold for the same part; the search goes on past shown parts in
		// another state.
		if (part->IsActive() == active && part->IsParamNullOrStateEquals(state)) {
			return part.get();
		}
	}
	return nullptr;
}

std::vector<HierachyItemPart*> HierachyItem::FindActives(bool active, const std::string& animationName) const {
	return FindActives(active, std::vector{SpineState{animationName}});
}

std::vector<HierachyItemPart*> HierachyItem::FindActives(bool active, const std::vector<SpineState>& states) const {
	std::vector<HierachyItemPart*> found;
	for (const auto& part : parts) {
		if (part->IsActive() == active && part->IsParamNullOrStateEquals(states)) {
			found.push_back(part.get());
		}
	}
	return found;
}

// --- state ---

bool HierachyItem::SetState(const SpineState& from, const std::string& to, bool loop, bool clearTrack) {
	HierachyItemPart* part = FindActive(true, from);
	if (part) {
		part->SetState(to, loop, clearTrack);
	}
	return part != nullptr;
}

bool HierachyItem::SetState(const SpineState& from, int toPartIndex, const std::string& to, bool loop, bool clearTrack) {
	// A negative index means that any part will do.
	if (toPartIndex < 0) {
		return SetState(from, to, loop, clearTrack);
	}
	// Tested here because GetPart would raise an error, while a position that doesn't exist is
	// meant to be a plain false.
	if (toPartIndex >= Count()) {
		return false;
	}
	HierachyItemPart* part = GetPart(toPartIndex);
	if (!part->IsActive() || !part->IsParamNullOrStateEquals(from)) {
		return false;
	}
	part->SetState(to, loop, clearTrack);
	return true;
}

void HierachyItem::SetActive(bool active, int index) {
	GetPart(index)->SetActive(active);
}

void HierachyItem::SetActiveAll(bool active, bool withEvents) {
	for (const auto& part : parts) {
		part->SetActive(active, withEvents);
	}
}

void HierachyItem::ShowFirstParts(int count) {
	// A count above the number of parts shows all of them, and one of zero or less does nothing.
	for (int i = 0; i < std::min(count, Count()); i++) {
		parts[i]->SetActive(true);
	}
}

void HierachyItem::SetActiveFirstParts(int count, bool withEvents, const Action<HierachyItemPart*>& onActive) {
	for (const auto& part : parts) {
		bool active = part->SiblingIndex < count;
		part->SetActive(active, withEvents);
		// Also called for parts that were shown before, since the test is on the position and not
		// on a change.
		if (active) {
			onActive(part.get());
		}
	}
}

HierachyItemPart* HierachyItem::InverseActive(bool current, int count, bool withEvents, const PlaySpine& play) {
	HierachyItemPart* last = nullptr;
	// Parts beyond the level's quantity are left alone: with a CurrentQuantity of 2 and 4 parts,
	// positions 0 and 1 are tried. Before the first level the quantity is -1 and the result is
	// null.
	for (int i = 0; i < std::min(CurrentQuantity, Count()) && count > 0; i++) {
		// A place taken by another item matters for creating, not for hiding.
		if (!current && !IsPlaceFree(i)) {
			continue;
		}
		// Set before the part is tested, so a result that isn't null doesn't prove that something
		// changed. If all parts are shown already, asking for one more returns the last of them.
		last = parts[i].get();
		if (last->IsActive() != current) {
			continue;
		}
		CheckAndSetStateWithDelayAtCreateItem(play, last);
		last->SetActive(!current, withEvents);
		Gameplay::APIManager::Instance()->PlaySound_TapFood(TapSound());
		count--;
	}
	return last;
}

void HierachyItem::SetActiveAndPlayAtIndex(int index, const std::string& animationName, bool loop) {
	SetActive(true, index);
	GetPart(index)->SetState(animationName, loop);
}

// --- the level's life ---

void HierachyItem::OnSetupLevel(const std::vector<UpgradeData>* rows) {
	const auto& conditions = container_s->creationConditionsData;
	// Comes first, because CheckAndUnlock shows this many parts. Without conditions all positions
	// are allowed.
	CurrentQuantity = conditions ? conditions->GetCurrentQuantity(Name) : container_s->restaurantItemData->GetTotalPositions();
	CheckAndUnlock(rows);
	UpgradeIndex = Gameplay::RestaurantUpgradeManager::Instance()->GetUpgradeIndex(Name);
	if (Gameplay::Hero::Has(&Gameplay::Hero::logUpgradeIndex)) {
		QuillBarrow::Utilities::LogBlue(Name, "upgrade index: " + ToText(UpgradeIndex));
	}
	UpdateCookTime();
	// Needs the parts shown or hidden by now, as it poses those that are shown. The listeners
	// follow last and find the level's values complete.
	CheckAndSetCurrentCreationSpineState();
	onSetupLevelActions.Raise();
}

void HierachyItem::CheckAndUnlock(const std::vector<UpgradeData>* rows) {
	// An unlocked item that isn't created with the scene starts hidden too, until something in
	// play creates it.
	if (controller_s->IsUnlocked(Name, rows) && container_s->restaurantItemData->createdWhenLoadScene) {
		SetActiveFirstParts(CurrentQuantity);
	} else {
		SetActiveAll(false);
	}
}

void HierachyItem::SetupSplit() {
	if (!container_s->splitData) {
		return;
	}
	for (const SplitInfo& info : container_s->splitData->info) {
		HierachyItem* other = controller_s->TryGetHierachyItem(info.itemName);
		if (!other) { // left out on screens of this shape
			continue;
		}
		Node* below = other->GetPart(info.itemIndex)->go_s;
		for (int index : info.thisIndexes) {
			Node* go = GetPart(index)->go_s;
			go->SetParent(below->GetParent());
			// If both have the same parent, with this node at 1 and the other at 3, taking this
			// one out first moves the other to 2, and the place after it is 3. Reckoned beforehand
			// it would have been 4, one too far.
			go->SetAsLast(); // so that the next index means a place after the other one
			go->SetSiblingIndex(below->GetSiblingIndex() + 1);
		}
	}
}

// --- look ---

void HierachyItem::UpdatePositions() {
	if (!container_s->upgradePositions) {
		return;
	}
	const auto& screens = container_s->specificScreenConfigData;
	const SpecificScreenConfigInfo* screenInfo = screens ? screens->Find(QuillBarrow::Utilities::ScreenRatio(true)) : nullptr;
	for (const auto& part : parts) {
		// A part without a position for the present upgrade stays where it is.
		if (const auto* rect = controller_s->GetRect_Item(Name, part->SiblingIndex)) {
			part->ApplyTransform(*rect, screenInfo ? screenInfo->GetRect(part->SiblingIndex) : nullptr);
		}
	}
}

Vector3 HierachyItem::ServeStartWorldPosition(const HierachyItemPart* part) const {
	Vector3 position = part->go_s->GetPosition();
	const auto& real = container_s->realPositionData;
	if (real && size_t(part->SiblingIndex) < real->realPositions.size()) {
		const QuillBarrow::Vector3Custom& food = real->realPositions[part->SiblingIndex];
		const Vector2 scale = controller_s->GetRealPositionScale();
		// The offset is scaled in x and y, but not in depth: an offset of 10 at a scale of 0.5
		// moves the point by 5.
		position = position + Vector3{food.x * scale.x, food.y * scale.y, food.z};
	}
	return position;
}

bool HierachyItem::PlayLaunchEffect() {
	int started = 0;
	// Stops at the first part that doesn't start: if 0 and 1 jump and 2 doesn't, 3 isn't asked,
	// and the result is still true.
	while (started < Count() && parts[started]->PlayLaunchEffect()) {
		started++;
	}
	return started > 0;
}

bool HierachyItem::IsSpine() const {
	// The first part speaks for the whole item. A true result also means that parts[0] exists,
	// which callers rely on.
	return !parts.empty() && parts[0]->IsSpine();
}

std::optional<std::string> HierachyItem::TapSound() const {
	return container_s->soundMaster ? container_s->soundMaster->soundName : std::nullopt;
}

std::string HierachyItem::GetSpineInfo(int index) const {
	// Gives a text for a wrong index where GetPart would raise an error.
	return index >= 0 && index < Count() ? parts[index]->SpineInfo() : "not has sibIdx = " + ToText(index);
}

// --- nothing calls these yet ---

int HierachyItem::InactiveCount() const {
	// Counts positions beyond CurrentQuantity too: 4 parts with 1 shown give 3, even if the level
	// allows 2.
	return Count() - ActiveCount();
}

void HierachyItem::SetActive(bool active, int count, bool withEvents) {
	// The third argument makes the number a count and not an index: SetActive(true, 2) shows part
	// 2, SetActive(true, 2, true) shows parts 0 and 1.
	for (int i = 0; i < std::min(count, Count()); i++) {
		parts[i]->SetActive(active, withEvents);
	}
}

HierachyItemPart* HierachyItem::FindActive(bool active, const std::string& animationName) const {
	return FindActive(active, SpineState{animationName});
}

bool HierachyItem::SetState(const std::string& from, const std::string& to, bool loop, bool clearTrack) {
	return SetState(SpineState{from}, to, loop, clearTrack);
}
