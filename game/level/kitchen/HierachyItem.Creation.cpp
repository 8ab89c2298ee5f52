#include "game/level/kitchen/HierachyItem.h"

#include "engine/motion/Tween.h"
#include "engine/values/Format.h"
#include "game/foundation/ExceptionMan.h"
#include "game/level/GameplayManager.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/kitchen/GeneralResourcesManager.h"
#include "game/level/kitchen/RestaurantController.h"
#include "game/level/kitchen/RestaurantUpgradeManager.h"
#include "game/level/kitchen/TouchRules.h"
#include "game/level/testers/Hero.h"
#include "game/tutorials/TutorialManager.h"
#include "game/ui/effects/Glissa.h"

#include <algorithm>

using Gameplay::GameplayManager;
using Gameplay::Hero;
using GlobalQuills::ExceptionMan::GetException;

namespace {
	int GetUpgradeIndexOf(const std::string& itemName) {
		return Gameplay::RestaurantUpgradeManager::Instance()->GetUpgradeIndexFromItemName(itemName);
	}

	// --- creation by touch ---

	// The part may belong to another item. The gauge is always that of the touched one, at the same position.
	bool Holds(const CreateItemByInteractionInfo& rule, HierachyItem& item, const HierachyItemPart* part, bool isWatched) {
		const auto& kitchen = *HierachyItem::controller_s;
		auto fails = [&](const std::string& reason, const std::string& wanted, const std::string& present) {
			return isWatched && TouchRules::LogFailure("InteractToCreateOtherItem", part, reason, {"đã config: " + wanted, "hiện tại: " + present});
		};
		if (!GeneralResourcesManager::Instance()->FoodTimerInState(item.Name, part->SiblingIndex, rule.whenFoodTimerInState)) {
			return fails("KO trùng TIMER STATE!", std::string(NameOf(rule.whenFoodTimerInState)), "-");
		}
		if (rule.baseOnOtherItem) {
			const HierachyItem* other = kitchen.TryGetHierachyItem(rule.baseOnItemName);
			if (!other || other->UpgradeIndex != rule.baseOnUpgradeIndex) {
				return fails("KO trùng Upgrade Index của " + rule.baseOnItemName + "!", ToText(rule.baseOnUpgradeIndex), other ? ToText(other->UpgradeIndex) : "-");
			}
		}
		if (!part->IsParamNullOrStateEquals(rule.ownerAnimationName)) {
			return fails("KO trùng ANIM!", rule.ownerAnimationName, part->GetAnimationName());
		}
		if (rule.ownerAnimationCompleted && !part->IsAnimationComplete()) {
			return fails("KO trùng ownerAnimationCompleted!", "true", "false");
		}
		if (!part->IsParamNegativeOrUpgradeIndexEquals(rule.ownerUpgradeIndex)) {
			return fails("KO trùng CHỈ SỐ UPGRADE INDEX!", ToText(rule.ownerUpgradeIndex), ToText(part->GetUpgradeIndex()));
		}
		if (!part->IsParamNegativeOrSpineSkeletonTimeScaleEquals(rule.ownerAnimationPausing)) {
			return fails("KO trùng CHỈ SỐ PAUSING!", ToText(rule.ownerAnimationPausing), part->IsSpine() ? ToText(part->GetSpineSkeletonTimeScale()) : "-");
		}
		const HierachyItem* created = rule.preChecking ? kitchen.TryGetHierachyItem(rule.itemName) : nullptr;
		if (created && !created->HasFreePlace()) {
			return fails("preChecking!", ToText(created->CurrentQuantity), ToText(created->ActiveCount()));
		}
		return true;
	}

	void Apply(const CreateItemByInteractionInfo& rule, const HierachyItem& item, HierachyItemPart* part) {
		auto hideTimer = [&] { GeneralResourcesManager::Instance()->HideFoodTimer(item.Name, part->SiblingIndex); };
		if (rule.hideTimerBeforeCreating) {
			hideTimer();
		}
		TouchRules::ChangeOwner(part, rule.hideOwnerBeforeCreating, rule.playAnimationBeforeCreating, rule.pauseAndSetOwnerPoseAtPercentBeforeCreating);
		HierachyItem::controller_s->CreateItem(rule.itemName, rule.quantity, rule.playAnimation);
		if (rule.hideTimer) {
			hideTimer();
		}
		TouchRules::ChangeOwner(part, rule.hideOwnerAfterCreating, rule.playAnimationAfterCreating, rule.pauseAndSetOwnerPoseAtPercentAfterCreating);
	}

	// Applies the first rule that holds for the part, which may belong to another item. False when none does.
	bool CreateByPart(const std::vector<CreateItemByInteractionInfo>& rules, HierachyItem& item, HierachyItemPart* part) {
		if (!part->IsActive()) {
			return false;
		}
		const Hero* hero = Hero::Instance();
		for (size_t i = 0; i < rules.size(); i++) {
			bool isWatched = hero && hero->interactToCreateOtherItemName == part->GetName() && hero->interactToCreateOtherItemElementIndex == int(i);
			if (Holds(rules[i], item, part, isWatched)) {
				Apply(rules[i], item, part);
				return true;
			}
		}
		return false;
	}

	// The parts of the other item that a touch on this one tries.
	std::vector<HierachyItemPart*> GetTargetParts(const InteractToCreateOtherItemData& data, const HierachyItem& item, const HierachyItemPart* touched) {
		const HierachyItem* target = HierachyItem::controller_s->TryGetHierachyItem(data.clickTargetItem);
		if (!target) {
			throw GetException("[InteractToCreateOtherItem] not found 'clickTargetItem' " + data.clickTargetItem + " when setup " + item.Name);
		}
		std::vector<HierachyItemPart*> found;
		const QuillBarrow::IntArray* indexes = data.GetRunPart(item.UpgradeIndex, touched->SiblingIndex);
		if (indexes && !indexes->items.empty()) {
			for (int index : indexes->items) {
				found.push_back(target->GetPart(index));
			}
			return found;
		}
		for (const auto& part : target->GetParts()) {
			found.push_back(part.get());
		}
		return found;
	}

	// --- creation by animation ---

	void CreateByAnimation(const CreateItemWhenChangeSpineStateInfo& rule, const HierachyItemPart* part, bool isWatched) {
		auto& kitchen = *HierachyItem::controller_s;
		if (rule.baseOnUpgrade) {
			const HierachyItem* other = kitchen.TryGetHierachyItem(rule.baseOnUpgradeOfItemName);
			if (!other || other->UpgradeIndex != rule.baseOnUpgradeIndex) {
				if (isWatched) {
					TouchRules::LogFailure("CreateOtherItemWhenChangeState", part, "KO trùng Upgrade Index của " + rule.baseOnUpgradeOfItemName + "!",
						{"đã config: " + ToText(rule.baseOnUpgradeIndex), "hiện tại: " + (other ? ToText(other->UpgradeIndex) : "-")});
				}
				return;
			}
		}
		if (!part->IsParamNullOrStateEquals(rule.ownerAnimationName)) {
			if (isWatched) {
				TouchRules::LogFailure("InteractToCreateOtherItem", part, "KO trùng ANIM!", {"đã config: " + rule.ownerAnimationName, "hiện tại: " + part->GetAnimationName()});
			}
			return;
		}
		kitchen.CreateItem(rule.createItemName, rule.quantity);
	}

	// --- the animation that parts begin with ---

	const SpineStateByUpgradeLevelInfo& ChooseCreationState(const CreationSpineStateData& data, const std::string& itemName) {
		const std::string& reference = data.upgradeIndexFromItemName.empty() ? itemName : data.upgradeIndexFromItemName;
		int rank = GetUpgradeIndexOf(reference);
		int otherRank = data.baseOnOtherItemUpgradeLevel ? GetUpgradeIndexOf(data.baseOnOtherItem) : -1;
		for (const SpineStateByUpgradeLevelInfo& state : data.creationStates) {
			if (state.upgradeLevelIndex == rank && (otherRank == -1 || state.otherItemUpgradeIndex == otherRank)) {
				return state;
			}
		}
		for (const SpineStateByUpgradeLevelInfo& state : data.creationStates) {
			Log::Error(ToText(state.upgradeLevelIndex) + " - " + state.animationName);
		}
		throw GetException("CheckAndSetCurrentCreationSpineState not found in [CreationSpineState] at item: " + itemName, "Rank index: " + ToText(rank),
			"UpgradeIndexFromItemName: " + reference);
	}
}

void HierachyItem::Setup_RestaurantItemData() {
	const RestaurantItemData& data = container_s->restaurantItemData.value();
	if (data.delayAtCreateItemAtRootActive > 0) {
		onBeforeActive.Add(this, [delay = data.delayAtCreateItemAtRootActive](HierachyItemPart* part) {
			part->SetSpineAlpha(0);
			Tween::DelayedCall(delay, {part, [part] { part->SetSpineAlpha(1); }});
		});
	} else if (data.delayAtCreateItem > 0) {
		// A part is unseen while it waits, and a level that ends in this moment stops the waiting: the next one shows all parts.
		onSetupLevelActions.Add(this, [this] {
			for (const auto& part : parts) {
				part->SetSpineAlpha(1);
			}
		});
	}
}

void HierachyItem::Setup_CreateOtherItemWhenChangeStateData() {
	if (!container_s->createOtherItemWhenChangeStateData) {
		return;
	}
	const auto& rules = container_s->createOtherItemWhenChangeStateData->states;
	for (size_t i = 0; i < rules.size(); i++) {
		auto& event = rules[i].createWhenComplete ? onAnimationState_Complete : onAnimationState_Start;
		event.Add(this, [this, rule = rules[i], i](HierachyItemPart* part, TrackEntry*) {
			const Hero* hero = Hero::Instance();
			bool isWatched = hero && hero->createOtherItemWhenChangeSpineStateItemName == Name && hero->createOtherItemWhenChangeSpineStateItemNameElementIndex == int(i);
			CreateByAnimation(rule, part, isWatched);
		});
	}
}

void HierachyItem::Setup_CreationSpineStateData() {
	const auto& data = container_s->creationSpineStateData;
	if (!data) {
		return;
	}
	if (data->creationStates.empty()) {
		throw GlobalQuills::ExceptionMan::GetException_File(LoadRestaurantManager::ItemsFilepath, "[CreationSpineState] has no creationStates", Name);
	}
	currentCreationSpineState = data->creationStates.front();
	onBeforeActive.Add(this, [this, clearTrack = !data->notClearTrack](HierachyItemPart* part) {
		part->SetState(currentCreationSpineState.animationName, currentCreationSpineState.isLoop, clearTrack);
	});
}

void HierachyItem::Setup_InteractToCreateOtherItemData() {
	const auto& data = container_s->interactToCreateOtherItemData;
	if (!data) {
		return;
	}
	for (USER_INTERACTION_TYPE type : {USER_INTERACTION_TYPE::POINTER_DOWN, USER_INTERACTION_TYPE::CLICK, USER_INTERACTION_TYPE::DOUBLE_CLICK}) {
		std::vector<CreateItemByInteractionInfo> rules;
		for (const CreateItemByInteractionInfo& rule : data->interactions) {
			if (rule.type == type) {
				rules.push_back(rule);
			}
		}
		if (rules.empty()) {
			continue;
		}
		TouchRules::GetEvent(*this, type)->Add(this, [this, rules](HierachyItemPart* touched) {
			const InteractToCreateOtherItemData& data = *container_s->interactToCreateOtherItemData;
			if (data.clickTargetItem.empty()) {
				CreateByPart(rules, *this, touched);
				return;
			}
			for (HierachyItemPart* part : GetTargetParts(data, *this, touched)) {
				if (CreateByPart(rules, *this, part)) {
					return;
				}
			}
		});
	}
}

void HierachyItem::Setup_Couple() {
	if (container_s->coupleData) {
		onBeforeActive.Add(this, [this](HierachyItemPart*) { controller_s->OnCoupleActive(true, Name); });
		onBeforeInactive.Add(this, [this](HierachyItemPart*) { controller_s->OnCoupleActive(false, Name); });
	}
}

bool HierachyItem::IsPlaceFree(int siblingIndex) const {
	if (!container_s->samePositionData) {
		return true;
	}
	const auto& infos = container_s->samePositionData->infos;
	auto place = std::ranges::find(infos, siblingIndex, &SamePositionInfo::index);
	return place == infos.end() || std::ranges::none_of(place->withs, [](const auto& with) {
		const HierachyItem* other = controller_s->TryGetHierachyItem(with.itemName);
		return other && other->IsActive(with.index);
	});
}

bool HierachyItem::HasFreePlace() const {
	if (!HasInactiveCurrentQuantity()) {
		return false;
	}
	for (int i = 0; i < std::min(CurrentQuantity, Count()); i++) {
		if (!IsActive(i) && IsPlaceFree(i)) {
			return true;
		}
	}
	return false;
}

void HierachyItem::CheckAndSetStateWithDelayAtCreateItem(const PlaySpine& play, HierachyItemPart* part) {
	if (play.name.empty()) {
		return;
	}
	part->SetState(play);
	float delay = container_s->restaurantItemData.value().delayAtCreateItem;
	if (delay > 0) {
		part->SetSpineAlpha(0);
		Glissa::delayedCall(delay, {part, [part] { part->SetSpineAlpha(1); }})->setTag(TWEEN_TAG::GAMEPLAY);
	}
}

void HierachyItem::CheckAndSetCurrentCreationSpineState() {
	const RestaurantItemData& data = container_s->restaurantItemData.value();
	if (GameplayManager::LevelStarted && data.startAtAnimationPercent == 100) {
		return; // its parts stand at the end of their animation
	}
	std::vector<HierachyItemPart*> shown = FindActives(true);
	if (container_s->creationSpineStateData) {
		currentCreationSpineState = ChooseCreationState(*container_s->creationSpineStateData, Name);
		for (HierachyItemPart* part : shown) {
			if (data.createdWhenLoadScene && !Gameplay::TutorialManager::CurrentStepHasAlreadyItem(Name, part->SiblingIndex)) {
				part->SetState(currentCreationSpineState.animationName, currentCreationSpineState.isLoop, true);
			}
		}
	}
	const bool hasPose = data.createdWhenLoadScene && data.startAtAnimationPercent >= 0;
	const bool isStill = data.createdWhenLoadScene && data.stopSpineAnimationOnStartup;
	if (!IsSpine()) {
		if (hasPose || isStill) {
			Log::Error(Name + " is not spine but you config like a spine! Make sure set restaurantItemData.stopSpineAnimationOnStartup = false"
				" & restaurantItemData.startAtAnimationPercent = -1");
		}
		return;
	}
	const bool isWaiting = !GameplayManager::LevelStarted; // nothing moves before the start
	for (HierachyItemPart* part : shown) {
		if (hasPose) {
			part->SetPoseAtPercent(data.startAtAnimationPercent);
		}
		if (isWaiting || isStill) {
			part->SetSpineSkeletonTimeScale(0); // until SetState gives it something to play
		}
		if (container_s->showFoodTimerData && (isStill || (isWaiting && hasPose))) {
			GeneralResourcesManager::Instance()->HideFoodTimer(Name, part->SiblingIndex);
		}
	}
}

// --- nothing calls these yet ---

QuillBarrow::BOOL_EXTRA HierachyItem::CanCreateWhenSamePosition(int siblingIndex) const {
	using enum QuillBarrow::BOOL_EXTRA;
	return !container_s->samePositionData ? USELESS : IsPlaceFree(siblingIndex) ? TRUE : FALSE;
}
