#pragma once

#include "engine/core/Component.h"

// Lets the map's music begin softly once a level's end has faded away: players look at what they won, and think about a lost
// level and the next try, for as long as they like.
class ResultMusic : public Component {
	COMPONENT(ResultMusic, Component)

protected:
	void OnEnable() override;
};
