#pragma once

#include "game/foundation/RectTransformData.h"
#include "game/kitchen/components/CreationSpineStateData.h"
#include "game/kitchen/components/InteractToChangeStateData.h"
#include "game/kitchen/components/InteractToCreateOtherItemData.h"
#include "game/kitchen/components/InteractToHideData.h"
#include "game/kitchen/components/InteractToServeData.h"
#include "game/kitchen/components/ItemsFile.h"
#include "game/kitchen/components/RestaurantItemData.h"
#include "game/kitchen/components/SamePositionData.h"
#include "game/kitchen/components/ShowFoodTimerData.h"
#include "game/kitchen/components/SmokeItemData.h"
#include "game/kitchen/components/SoundMasterData.h"
#include "game/kitchen/components/StateFlowData.h"
#include "game/kitchen/components/AnimationMeaningData.h"
#include "game/kitchen/components/CreationConditionsData.h"
#include "tools/restaurant/Line.h"

#include <optional>
#include <set>

// One "item" of a kitchen's text as the records that its components read.
class Item {
public:
	// The size is that of its picture.
	Item(Line& line, const std::string& layer, Vector2 size);

	// In the order in which the game must wire them.
	ComponentData GetComponents() const;
	// Where the gauges of its parts stand; none when nothing of it cooks.
	std::vector<QuillBarrow::RectTransformData> GetGauges() const;
	// The upgrade that says how long it cooks and burns.
	const std::string& GetTimesFrom() const { return cooking.playTimeByItem; }
	bool CanBurn() const;

private:
	// The kinds of rules, in the order in which a touch tries them.
	enum class Turn { SERVE, CHANGE, CREATE, HIDE };
	struct TouchRule {
		Line line;
		USER_INTERACTION_TYPE touch;
		Turn turn;
		std::string when;   // the state in which the touched part must be; empty: any
		std::string leaves; // its state afterwards; empty: as it was
		bool hides;
	};

	void ReadPlaces(Line& line, Vector2 size);
	void ReadState(Line& line);
	void ReadTouch(Line& line, USER_INTERACTION_TYPE touch);
	void AddTouchRule(Line& line, USER_INTERACTION_TYPE touch, const std::string& state);
	void CheckTouchRules() const;
	void ReadSmoke(Line& line);
	void ReadBlocked(Line& line);
	PlaySpine Play(const std::string& state) const { return {state, loops.contains(state)}; }

	std::set<std::string> loops; // states that go on until something ends them
	std::vector<float> gauge;
	std::vector<TouchRule> touchRules;

	RestaurantItemData place;
	CreationConditionsData quantity;
	CreationSpineStateData start;
	SamePositionData blocked;
	ShowFoodTimerData cooking;
	AnimationMeaningData meanings;
	StateFlowData flow;
	SmokeItemData smoke;
	Gameplay::SoundMasterData sounds;
	InteractToServeData serving;
	InteractToChangeStateData changes;
	InteractToCreateOtherItemData creations;
	InteractToHideData hiding;
};

// A rectangle around a point, the way the game's files want it.
QuillBarrow::RectTransformData MakeRect(float x, float y, Vector2 size);
