#include "game/level/kitchen/RestaurantController.h"

#include "engine/core/Node.h"
#include "engine/values/Format.h"
#include "game/foundation/ExceptionMan.h"
#include "game/level/APIManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/customers/CustomersManager.h"
#include "game/level/kitchen/GeneralResourcesManager.h"
#include "game/level/kitchen/TouchRules.h"
#include "game/level/testers/Hero.h"
#include "game/tutorials/TutorialManager.h"

namespace Gameplay {
	namespace {
		const std::string TRASH = "Trash";
		constexpr float AUTO_SERVE_INTERVAL = 0.25f;

		std::string StateText(const HierachyItemPart* part, const char* none) {
			std::string state = part->GetAnimationName();
			return state.empty() ? none : state;
		}

		std::string SpeedText(const HierachyItemPart* part) {
			return part->IsSpine() ? ToText(part->GetSpineSkeletonTimeScale()) : "-";
		}

		bool IsWatched(const std::string& itemName, int ruleIndex) {
			const Hero* hero = Hero::Instance();
			return hero && hero->interactToChangeStateItemName == itemName && hero->interactToChangeStateElementIndex == ruleIndex;
		}

		bool Holds(const SpineStateByInteractionInfo& rule, const HierachyItemPart* owner, const HierachyItemPart* target, const HierachyItem* extraItem, bool isWatched) {
			auto fails = [&](const std::string& reason, const std::string& wanted, const std::string& present) {
				return isWatched && TouchRules::LogFailure("InteractToChangeState", target, reason, {wanted, present});
			};
			if (!owner->IsParamNullOrStateEquals(rule.thisItemState)) {
				return fails("KO trùng ANIM!", "anim đã config: " + rule.thisItemState.ToString(), "anim hiện tại trên game: " + StateText(owner, "(ko phải spine)"));
			}
			if (!owner->IsParamNegativeOrUpgradeIndexEquals(rule.thisItemUpgradeIndex)) {
				return fails("KO trùng CHỈ SỐ UPGRADE INDEX!", "upgrade index đã config: " + ToText(rule.thisItemUpgradeIndex),
					"upgrade index hiện tại: " + ToText(owner->GetUpgradeIndex()));
			}
			if (!owner->IsParamNegativeOrSpineSkeletonTimeScaleEquals(rule.thisItemAnimationPausing)) {
				return fails("KO trùng CHỈ SỐ PAUSING!", "chỉ số pausing đã config: " + ToText(rule.thisItemAnimationPausing),
					"chỉ số pausing hiện tại: " + SpeedText(owner));
			}
			if (!target->IsParamNullOrStateEquals(rule.targetAnim_From)) {
				return fails("KO trùng ANIM! (của TARGET)", "anim (TARGET) đã config: " + rule.targetAnim_From,
					"anim (TARGET) hiện tại trên game: " + StateText(target, "(target ko phải spine)"));
			}
			if (!target->IsParamNegativeOrSpineSkeletonTimeScaleEquals(rule.targetAnimationPausing)) {
				return fails("KO trùng CHỈ SỐ PAUSING! (của TARGET)", "chỉ số pausing (TARGET) đã config: " + ToText(rule.targetAnimationPausing),
					"chỉ số pausing hiện tại (TARGET): " + SpeedText(target));
			}
			if (!GeneralResourcesManager::Instance()->FoodTimerInState(target->GetName(), target->SiblingIndex, rule.whenFoodTimerInState)) {
				return isWatched && TouchRules::LogFailure("InteractToChangeState", target, "KO trùng TIMER STATE! (của TARGET)",
					{"timer (TARGET) đã config: " + std::string(NameOf(rule.whenFoodTimerInState))});
			}
			if (extraItem && extraItem->UpgradeIndex != rule.extraItemUpgradeIndex) {
				return fails("KO trùng CHỈ SỐ UPGRADE INDEX của Extra Item: !" + extraItem->Name,
					"upgrade index đã config của extraItem: " + ToText(rule.extraItemUpgradeIndex),
					"upgrade index hiện tại của extraItem: " + ToText(extraItem->UpgradeIndex));
			}
			return true;
		}

		void ChangeOwnerAfter(const SpineStateByInteractionInfo& rule, HierachyItemPart* owner) {
			if (rule.hideOwnerTimerAfter) {
				GeneralResourcesManager::Instance()->HideFoodTimer(owner->GetName(), owner->SiblingIndex);
			}
			TouchRules::ChangeOwner(owner, rule.hideWhenChangeState, rule.ownerPlayAnimationAfter, rule.pauseAndSetOwnerPoseAtPercentAfter);
		}

		// With runAllParts, what becomes of the owner afterwards waits until all parts have had their turn.
		void Apply(const SpineStateByInteractionInfo& rule, HierachyItemPart* owner, HierachyItemPart* target, bool runAllParts) {
			if (rule.targetItemName == TRASH) {
				GameplayManager::Instance()->LastTrashPart = owner; // for OnTrashed, which the bin's animation brings
			}
			if (rule.hideOwnerTimerBefore) {
				GeneralResourcesManager::Instance()->HideFoodTimer(owner->GetName(), owner->SiblingIndex);
			}
			TouchRules::ChangeOwner(owner, rule.hideOwnerWhenChangeStateBefore, rule.ownerPlayAnimationBefore, rule.pauseAndSetOwnerPoseAtPercentBefore);
			bool hasChanged = !rule.targetAniName_To.empty() && target->SetState(rule.targetAniName_To, rule.isLoop);
			if (!runAllParts) {
				ChangeOwnerAfter(rule, owner);
			}
			if (hasChanged) {
				TouchRules::PlayTapSound(owner);
			}
		}
	}

	bool RestaurantController::OnInteractToChangeState(HierachyItemPart* part, const std::string& itemName, const ChangeStateRules& rules, const std::string& extraItemName, bool runAllParts) {
		HierachyItem* extraItem = TryGetHierachyItem(extraItemName);
		for (const auto& [target, group] : rules) {
			if (OnInteractToChangeState(part, itemName, group, extraItem, runAllParts)) {
				return true;
			}
		}
		return false;
	}

	bool RestaurantController::OnInteractToChangeState(HierachyItemPart* part, const std::string& itemName, const std::vector<SpineStateByInteractionInfo>& rules, HierachyItem* extraItem, bool runAllParts) {
		if (rules.empty()) {
			return false;
		}
		std::vector<HierachyItemPart*> targets = {part};
		const std::string& targetName = rules.front().targetItemName; // the same for the whole group
		if (!targetName.empty()) {
			HierachyItem* target = TryGetHierachyItem(targetName);
			targets = target ? target->FindActives(true) : std::vector<HierachyItemPart*>();
		}
		const SpineStateByInteractionInfo* last = nullptr;
		for (HierachyItemPart* target : targets) {
			for (size_t i = 0; i < rules.size(); i++) {
				bool isWatched = IsWatched(itemName, int(i));
				if (!Holds(rules[i], part, target, extraItem, isWatched)) {
					continue;
				}
				Apply(rules[i], part, target, runAllParts);
				if (isWatched) {
					Log::Error(Format("InteractToChangeState THÀNH CÔNG! (ở {0}, index {1})", target->GetName(), target->SiblingIndex));
				}
				if (!runAllParts) {
					return true;
				}
				last = &rules[i];
			}
		}
		if (last) {
			ChangeOwnerAfter(*last, part);
		}
		return last != nullptr;
	}

	bool RestaurantController::OnInteractToServe(const std::string& itemName, HierachyItemPart* part, USER_INTERACTION_TYPE type) {
		const auto& data = rawContainers_s.at(itemName)->interactToServeData;
		if (!data) {
			return false;
		}
		for (const InteractToServeInfo& rule : data->interactions) {
			if (rule.type != type) {
				continue;
			}
			// A part that isn't active has just been served and hidden. The helping hand may still press it.
			HierachyItemPart* holder = part->IsActive() && part->IsParamNullOrStateEquals(rule.ownerAnimation) ? part : nullptr;
			if (!rule.ownerName.empty()) {
				HierachyItem* owner = TryGetHierachyItem(rule.ownerName);
				if (!owner) {
					throw GlobalQuills::ExceptionMan::GetException("OnInteractToServe, not found ownerName: " + rule.ownerName + " when clicked item: " + itemName);
				}
				holder = owner->FindActive(true, rule.ownerAnimation);
			}
			if (holder && Serve(rule.serveItemName, holder->ServeStartWorldPosition())) {
				TouchRules::ChangeOwner(holder, rule.hideOwnerWhenServe, rule.ownerPlayAnimationWhenServe, -1);
				TouchRules::PlayTapSound(part);
				return true;
			}
		}
		return false;
	}

	bool RestaurantController::Serve(const std::string& dish, Vector3 startPosition) {
		return CustomersManager::Instance()->FindPanel(dish, [&](OrderFoodPanel* panel, int index) {
			if (!panel) {
				return;
			}
			Vector3 endPosition = panel->GetTransformItem(index)->GetPosition();
			panel->Serve(index, dish, {.isQuick = true, .isFlying = true});
			APIManager::Instance()->ServeEffect(dish, startPosition, endPosition, {});
			APIManager::Instance()->PlaySound(TypeAudio::Tap_To_Serve);
			TutorialManager::OnAfterServe(dish);
		});
	}

	bool RestaurantController::SetState(const std::string& itemName, const SpineState& from, int toPartIndex, const std::string& to, bool loop, bool clearTrack) {
		HierachyItem* item = TryGetHierachyItem(itemName);
		return item && item->SetState(from, toPartIndex, to, loop, clearTrack);
	}

	Routine RestaurantController::CheckForAutoServing_CRT() {
		while (true) {
			co_await Seconds(AUTO_SERVE_INTERVAL);
			if (!GameplayManager::IsRunning() || !GameplayManager::Instance()->IsUsingBoost(BOOST_TYPE::HAPPY_HAND) || TutorialManager::HasTutorial) {
				continue;
			}
			for (const auto& [name, item] : hierachyItems_s) {
				// A wrong rule of one item must not take the booster from the others.
				Guard("auto serve", [&item = item] { item->CheckForAutoServing(); });
			}
		}
	}

	// --- nothing calls these yet ---

	const QuillBarrow::RectTransformData& RestaurantController::GetRect_Piece(const std::string& itemName, int index, int pieceIndex) const {
		return GetRect_Piece(*rawContainers_s.at(itemName), index, pieceIndex);
	}

	bool RestaurantController::SetState(const std::string& itemName, const std::string& from, const std::string& to, bool loop, bool clearTrack) {
		HierachyItem* item = TryGetHierachyItem(itemName);
		return item && item->SetState(from, to, loop, clearTrack);
	}

	bool RestaurantController::SetState(const std::string& itemName, const SpineState& from, const std::string& to, bool loop, bool clearTrack) {
		HierachyItem* item = TryGetHierachyItem(itemName);
		return item && item->SetState(from, to, loop, clearTrack);
	}

	bool RestaurantController::GetTrashItem(Vector3& worldPosition) const {
		HierachyItem* trash = TryGetHierachyItem(TRASH);
		worldPosition = trash ? trash->GetPart(0)->ServeStartWorldPosition() : Vector3();
		return trash != nullptr;
	}
}
