#pragma once

#include "engine/core/Action.h"
#include "engine/core/Routine.h"

class Text;

// What the competitions' button and windows do alike.
namespace EventQM::CompetitionHelpers {
	// Shows every second how long a competition lasts. When it is over, the label says so, and onFinished follows.
	Routine CountDown(Ref<Text> label, int event_id, Action<> onFinished = {});
	// Leads to the current competition's restaurant, and there to the next level. A restaurant that has to be downloaded is fetched in
	// the list of restaurants.
	void Play();
	// Presses the map's button for the next level. The competition's windows do so once the map has turned to its restaurant.
	void PlayNextLevel();
}
