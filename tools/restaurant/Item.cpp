#include "tools/restaurant/Item.h"

#include "engine/storage/Json.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/kitchen/RestaurantItemComponentsContainer.h"

#include <algorithm>
#include <map>

using Tags = Gameplay::RestaurantItemComponentsContainer;

namespace {
	// The bin is called the same in every kitchen, and so is what it does when food lands in it.
	constexpr const char* BIN = "Trash";
	constexpr const char* THROW = "throw";
	constexpr const char* NEVER_UPGRADED = "-";
	constexpr Vector2 GAUGE_SIZE = {76, 76};

	const std::map<std::string, USER_INTERACTION_TYPE> touches = {
		{"press", USER_INTERACTION_TYPE::POINTER_DOWN},
		{"tap", USER_INTERACTION_TYPE::CLICK},
		{"double", USER_INTERACTION_TYPE::DOUBLE_CLICK},
	};
}

QuillBarrow::RectTransformData MakeRect(float x, float y, Vector2 size) {
	return {{x, y, 0}, {size.x, size.y}, {1, 1, 1}, {0, 0, 0}, {0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}};
}

Item::Item(Line& line, const std::string& layer, Vector2 size) {
	place.parentTransformName = layer;
	place.createdWhenLoadScene = !line.TakeWord("later");
	ReadPlaces(line, size);
	if (line.HasKey("sound")) {
		sounds.soundName = line.TakeText("sound");
	}
	cooking.playTimeByItem = line.TakeText("times");
	smoke.smokeItemName = line.TakeText("over");
	quantity.quantityUpgradeIndexFromItemName = line.TakeText("with");
	quantity.disableAllIfThatReferenceItemIsNotUnlockedYet = true;
	if (line.HasKey("until")) {
		quantity = {line.TakeText("until"), true, false, true};
	}

	for (Line& state : line.below) {
		if (state.kind == "state" && (state.TakeWord("loop") || Line(state).TakeWord("burns"))) {
			loops.insert(Line(state).TakeName());
		}
	}
	for (Line& below : line.below) {
		auto touch = touches.find(below.kind);
		if (touch != touches.end()) {
			ReadTouch(below, touch->second);
		} else if (below.kind == "start") {
			std::string state = below.TakeName();
			start.upgradeIndexFromItemName = NEVER_UPGRADED; // an item is upgraded, but begins the same
			start.creationStates = {{0, state, loops.contains(state)}};
		} else if (below.kind == "state") {
			ReadState(below);
		} else if (below.kind == "smoke") {
			ReadSmoke(below);
		} else if (below.kind == "blocked") {
			ReadBlocked(below);
		} else {
			below.Fail("an item has no \"" + below.kind + "\"");
		}
		below.Finish();
	}
	CheckTouchRules();
}

void Item::ReadPlaces(Line& line, Vector2 size) {
	for (const std::vector<float>& at : line.TakePoints("at", 2)) {
		place.rectTransformDatas.push_back(MakeRect(at[0], at[1], size));
	}
	if (place.rectTransformDatas.empty()) {
		line.Fail("it stands nowhere: at= is missing");
	}
	for (const std::vector<float>& touch : line.TakePoints("touch", 4)) {
		place.touchAreas.assign(place.rectTransformDatas.size(), MakeRect(touch[0], touch[1], {touch[2], touch[3]}));
	}
	for (const std::vector<float>& at : line.TakePoints("gauge", 2)) {
		gauge = at;
	}
}

void Item::ReadState(Line& line) {
	std::string state = line.TakeName();
	std::string sound = line.TakeText("sound");
	if (line.TakeWord("cooks")) {
		cooking.configs.push_back({.animName = state, .type = FOOD_TIMER_TYPE::COOKING, .offWhenCompleted = true,
			.cookingSoundName = std::exchange(sound, ""), .playSoundCookDone = true});
	}
	if (line.TakeWord("burns")) {
		cooking.configs.push_back({.animName = state, .type = FOOD_TIMER_TYPE::COOKED, .offWhenCompleted = true});
	}
	if (line.TakeWord("burnt")) {
		meanings.meanings.push_back({state, ANIMATION_MEANING_TYPE::IS_BURNT});
	}
	if (state == THROW) {
		meanings.meanings.push_back({state, ANIMATION_MEANING_TYPE::IS_TRASH});
	}
	if (!sound.empty()) {
		sounds.animationSounds.push_back({state, sound});
	}
	if (line.HasKey("next")) {
		std::string next = line.TakeText("next");
		flow.flows.push_back({state, next, loops.contains(next)});
	}
}

void Item::ReadTouch(Line& line, USER_INTERACTION_TYPE touch) {
	if (place.touchAreas.empty()) {
		line.Fail("its item can't be touched: touch= is missing");
	}
	std::vector<std::string> states = line.TakeList("when");
	if (states.empty()) {
		states = {""};
	}
	for (const std::string& state : states) {
		Line rule = line; // each state has a rule of its own
		AddTouchRule(state == states.back() ? line : rule, touch, state);
	}
}

void Item::AddTouchRule(Line& line, USER_INTERACTION_TYPE touch, const std::string& state) {
	bool hides = line.TakeWord("hide");
	PlaySpine then = Play(line.TakeText("then"));
	touchRules.push_back({line, touch, Turn::HIDE, state, then.name.empty() ? state : then.name, hides});
	TouchRule& entry = touchRules.back();
	if (line.HasKey("serve")) {
		entry.turn = Turn::SERVE;
		serving.interactions.push_back({touch, "", {state}, hides, then, line.TakeText("serve")});
	} else if (line.HasKey("create")) {
		entry.turn = Turn::CREATE;
		CreateItemByInteractionInfo rule;
		rule.type = touch;
		rule.ownerAnimationName = state;
		rule.itemName = line.TakeText("create");
		rule.preChecking = true;
		rule.hideOwnerAfterCreating = hides;
		rule.playAnimationAfterCreating = then;
		creations.interactions.push_back(rule);
	} else if (bool isThrown = line.TakeWord(THROW); isThrown || line.HasKey("to")) {
		SpineStateByInteractionInfo rule;
		rule.type = touch;
		rule.thisItemState = {state};
		rule.targetItemName = isThrown ? BIN : line.TakeText("change"); // none: the touched part itself
		rule.targetAnim_From = line.TakeText("from");
		rule.targetAniName_To = isThrown ? THROW : line.TakeText("to");
		rule.hideWhenChangeState = hides;
		rule.ownerPlayAnimationAfter = then;
		entry.turn = Turn::CHANGE;
		if (rule.targetItemName.empty() && then.name.empty()) {
			entry.leaves = rule.targetAniName_To;
		}
		changes.interactions.push_back(rule);
	} else if (hides) {
		hiding.interactions.push_back({touch, {state}});
	} else {
		line.Fail("a touch must serve, create, change, throw or hide something");
	}
}

// A touch runs through the rules of one kind after the other, and at most one of each kind holds. What the first one leaves
// behind must not be what a later one waits for.
void Item::CheckTouchRules() const {
	const std::map<Turn, std::string> deeds = {{Turn::SERVE, "serving"}, {Turn::CHANGE, "changing something"}, {Turn::CREATE, "creating something"}};
	for (const TouchRule& first : touchRules) {
		for (const TouchRule& next : touchRules) {
			bool isLater = next.touch == first.touch && next.turn > first.turn && !(first.hides && next.turn == Turn::CREATE);
			if (isLater && (first.leaves.empty() || next.when.empty() || first.leaves == next.when)) {
				next.line.Fail("the same touch would do this right after " + deeds.at(first.turn));
			}
		}
	}
}

void Item::ReadSmoke(Line& line) {
	smoke.smokeItemNameAnimDefines = {
		{line.TakeText("cooking"), FOOD_TIMER_TYPE::COOKING},
		{line.TakeText("ready"), FOOD_TIMER_TYPE::COOKED},
		{line.TakeText("burnt"), FOOD_TIMER_TYPE::FOOD_TIMER_TYPE_COUNT},
	};
	smoke.smokeItemNameAnimDefines.push_back({smoke.smokeItemNameAnimDefines[0].animName, FOOD_TIMER_TYPE::BOOST_TIME});
}

void Item::ReadBlocked(Line& line) {
	int place = int(line.TakeNumber("place", 1)) - 1;
	std::vector<std::string> by = Strings::Split(line.TakeText("by"), ",");
	int otherPlace = by.size() == 2 ? ParseInt(by[1]).value_or(0) : 1;
	if (by.empty() || by[0].empty() || by.size() > 2 || otherPlace < 1) {
		line.Fail("by= needs an item, or an item and the number of its place: Cocoa,2");
	}
	auto found = std::ranges::find(blocked.infos, place, &SamePositionInfo::index); // the game reads one record for each place
	if (found == blocked.infos.end()) {
		found = blocked.infos.insert(found, {place, {}});
	}
	found->withs.push_back({by[0], otherPlace - 1});
}

ComponentData Item::GetComponents() const {
	ComponentData components;
	auto add = [&](const char* tag, const auto& record, bool isUsed) {
		if (isUsed) {
			components.types.push_back(tag);
			components.datas.push_back(ToJson(record));
		}
	};
	add(Tags::RI, place, true);
	add(Tags::CC, quantity, !quantity.quantityUpgradeIndexFromItemName.empty());
	add(Tags::CSS, start, !start.creationStates.empty());
	add(Tags::SP, blocked, !blocked.infos.empty());
	// The gauge before what follows: the sound that tells that food is done looks at the state that is ending. Serving
	// before other touches: both may happen at once.
	add(Tags::SFT, cooking, !cooking.configs.empty());
	add(Tags::AM, meanings, !meanings.meanings.empty());
	add(Tags::SF, flow, !flow.flows.empty());
	add(Tags::SI, smoke, !smoke.smokeItemName.empty());
	add(Tags::SM, sounds, sounds.soundName || !sounds.animationSounds.empty());
	add(Tags::ITS, serving, !serving.interactions.empty());
	add(Tags::ITCS, changes, !changes.interactions.empty());
	add(Tags::ITCOI, creations, !creations.interactions.empty());
	add(Tags::ITH, hiding, !hiding.interactions.empty());
	return components;
}

bool Item::CanBurn() const {
	return std::ranges::find(cooking.configs, FOOD_TIMER_TYPE::COOKED, &ShowFoodTimerInfo::type) != cooking.configs.end();
}

std::vector<QuillBarrow::RectTransformData> Item::GetGauges() const {
	if (cooking.configs.empty()) {
		return {};
	}
	// The game takes the distance away from the part's place.
	Vector2 distance = gauge.empty() ? Vector2() : Vector2{gauge[0], gauge[1]};
	return std::vector(place.rectTransformDatas.size(), MakeRect(-distance.x, -distance.y, GAUGE_SIZE));
}
