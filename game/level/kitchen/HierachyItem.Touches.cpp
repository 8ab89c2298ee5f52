/*
 * Turns an item's records about touches into listeners on its touch events, and serves waiting
 * dishes by itself for the helping hand. The Setup methods read a record once and add handlers;
 * when a part is touched, these hide it or pass it to the restaurant's controller, which changes
 * states and serves. CheckForAutoServing takes the same way to the controller without a touch.
 */
#include "game/level/kitchen/HierachyItem.h"

#include "engine/values/Clock.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/level/GameplayManager.h"
#include "game/level/kitchen/RestaurantController.h"
#include "game/level/kitchen/TouchRules.h"
#include "game/level/testers/DebugGo.h"

#include <algorithm>

namespace {
	// Rules for other kinds of touch are ignored where this list is used. Each kind in it needs an
	// event, as the result of GetEvent is used there without a null check.
	constexpr USER_INTERACTION_TYPE TOUCHES[] = {USER_INTERACTION_TYPE::CLICK, USER_INTERACTION_TYPE::DOUBLE_CLICK, USER_INTERACTION_TYPE::POINTER_DOWN};
	constexpr float DEBUG_AUTO_SERVE_DELAY = 0.5f;

	// How long a dish waits for the player before the helping hand takes it.
	int64_t GetAutoServeDelayTicks() {
		float seconds = DEBUG_AUTO_SERVE_DELAY;
		// With the debug object present the short fixed delay is used and the global table isn't
		// needed.
		if (!Gameplay::DebugGo::IsInstanced()) {
			const TableGlobal* global = GameConfigManager::FindGlobal();
			if (!global) {
				throw Error("[Can not get value: delayAutoServeBoost, GameConfigManager.Instance.tableGlobal is null!");
			}
			seconds = global->delayAutoServeBoost;
		}
		return int64_t(double(seconds) * TimeSpan::TicksPerSecond);
	}
}

void HierachyItem::Setup_InteractToChangeStateData() {
	auto& data = container_s->interactToChangeStateData;
	if (!data) {
		return;
	}
	std::map<USER_INTERACTION_TYPE, Gameplay::RestaurantController::ChangeStateRules> rules;
	for (const SpineStateByInteractionInfo& rule : data->interactions) {
		// Grouped by touch and then by target item, with the file's order kept within a group.
		// That way a touch gets one handler that knows all its rules.
		rules[rule.type][rule.targetItemName].push_back(rule);
	}
	for (USER_INTERACTION_TYPE type : TOUCHES) {
		if (rules.contains(type)) {
			// The handler holds copies of the rules and settings, because the record is gone by
			// the time it runs.
			TouchRules::GetEvent(*this, type)->Add(this, [this, rules = rules[type], extraItem = data->extraItemName, runAllParts = data->runAllParts](HierachyItemPart* part) {
				controller_s->OnInteractToChangeState(part, Name, rules, extraItem, runAllParts);
			});
		}
	}
	// Must stay last, since the loop above still reads the record. A second call finds nothing and
	// adds no handlers twice.
	data.reset();
}

void HierachyItem::Setup_InteractToHideData() {
	if (!container_s->interactToHideData) {
		return;
	}
	for (const HideByInteractionInfo& rule : container_s->interactToHideData->interactions) {
		auto* event = TouchRules::GetEvent(*this, rule.type);
		if (!event) {
			continue;
		}
		// The rule is captured by value, so the handler doesn't depend on the record's list.
		event->Add(this, [rule](HierachyItemPart* part) {
			if (!part->IsParamNullOrStateEquals(rule.animation)) {
				return;
			}
			part->SetActive(false);
			TouchRules::PlayTapSound(part);
			if (rule.isTrash) {
				Gameplay::GameplayManager::Instance()->OnTrashed(part);
			}
		});
	}
}

void HierachyItem::Setup_InteractToServeData() {
	if (!container_s->interactToServeData) {
		return;
	}
	const auto& rules = container_s->interactToServeData->interactions;
	for (USER_INTERACTION_TYPE type : TOUCHES) {
		// One handler for a kind of touch, however many rules name it; otherwise a single touch
		// would try to serve several times.
		if (std::any_of(rules.begin(), rules.end(), [type](const InteractToServeInfo& rule) { return rule.type == type; })) {
			TouchRules::GetEvent(*this, type)->Add(this, [this, type](HierachyItemPart* part) { controller_s->OnInteractToServe(Name, part, type); });
		}
	}
}

void HierachyItem::CheckForAutoServing() {
	const auto& data = container_s->interactToServeData;
	if (!data) {
		return;
	}
	int64_t delay = GetAutoServeDelayTicks();
	int64_t now = Clock::SteadyNow().Ticks();
	for (const auto& part : parts) {
		// The wait counts from when the part was last shown or changed its state: with a delay of
		// 0.5 seconds, a dish that became ready 0.3 seconds ago is left for a later call.
		if (!part->IsActive() || now - part->AfterActiveOrChangeStateTick < delay) {
			continue;
		}
		bool isServed = controller_s->OnInteractToServe(Name, part.get(), USER_INTERACTION_TYPE::POINTER_DOWN);
		if (isServed && data->triggerOnPointerDownAfterServeSuccessWhenUsingAutoServeBoost) {
			OnPointerDown(part.get());
		}
	}
}
