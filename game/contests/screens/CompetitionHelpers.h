#pragma once

#include "engine/core/Action.h"
#include "engine/core/Routine.h"

class Text;

// What the competitions' button and windows do alike.
namespace EventQM::CompetitionHelpers {
	// Shows every second how long a competition lasts. Once it is over it says so, tells, and ends.
	Routine CountDown(Ref<Text> label, int event_id, Action<> onFinished = {});
	// The current competition's restaurant, and there the next level; or the list of restaurants, where it has to be fetched.
	void Play();
	// The map's button that goes on with the next level. Who turns the page behind an open window means to play there.
	void PlayNextLevel();
}
