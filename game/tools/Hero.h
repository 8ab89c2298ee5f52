#pragma once

#include "game/foundation/BoolExtra.h"
#include "game/foundation/SingletonPersistent.h"

namespace Gameplay {
	// A panel of switches in scenes of developers: what the log tells about levels. In the game there is none.
	class Hero : public SingletonPersistent<Hero> {
	public:
		// A rule of the kitchen whose failures are explained: the item that has it, and its place among the item's rules of
		// that kind.
		std::string interactToChangeStateItemName;
		int interactToChangeStateElementIndex = -1;
		std::string interactToCreateOtherItemName;
		int interactToCreateOtherItemElementIndex = -1;
		std::string changeStateToChangeStateItemName;
		int changeStateToChangeStateElementIndex = -1;
		std::string createOtherItemWhenChangeSpineStateItemName;
		int createOtherItemWhenChangeSpineStateItemNameElementIndex = -1;
		bool logTimer = false;               // each food gauge that starts
		bool logSetupSpineTimescale = false; // the speeds that are worked out for kitchen items

		bool logTutorial = false;            // each step of a level's lesson
		// TRUE: no lesson counts as done, FALSE: all of them do.
		QuillBarrow::BOOL_EXTRA notFinishedTutorial = QuillBarrow::BOOL_EXTRA::USELESS;

		COMPONENT(Hero, SingletonPersistent<Hero>, interactToChangeStateItemName, interactToChangeStateElementIndex,
			interactToCreateOtherItemName, interactToCreateOtherItemElementIndex, changeStateToChangeStateItemName,
			changeStateToChangeStateElementIndex, createOtherItemWhenChangeSpineStateItemName,
			createOtherItemWhenChangeSpineStateItemNameElementIndex, logTimer, logSetupSpineTimescale, logTutorial,
			notFinishedTutorial)
	};
}
