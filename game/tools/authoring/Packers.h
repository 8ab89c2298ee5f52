#pragma once

#include "engine/core/Component.h"
#include "engine/values/Color.h"
#include "game/level/data/Configs.h"
#include "game/tutorials/TutorialData.h"

// Components that hold settings, lessons and notes in the scenes in which restaurants are built.
namespace Gameplay {
	// What all restaurants have in common.
	class ConfigsPacker : public Component {
	public:
		Color picker = {0, 0, 0, 1}; // to read off a colour's numbers
		Configs configs;

		// Reads from the game's own settings where orders hang in restaurants whose useNewPos is 0.
		void ExportJson();

		COMPONENT(ConfigsPacker, Component, picker, configs)
		OPERATIONS(ExportJson)
	};

	class TutorialBubblePacker : public Component {
	public:
		std::vector<TutorialBubble> bubbles;

		COMPONENT(TutorialBubblePacker, Component, bubbles)
	};

	class TutorialStepPacker : public Component {
	public:
		std::vector<TutorialStepsForLevel> levels;

		COMPONENT(TutorialStepPacker, Component, levels)
	};

	class TutorialStepStandalone : public Component {
	public:
		TutorialStep step;

		COMPONENT(TutorialStepStandalone, Component, step)
	};

	class JustNote : public Component {
	public:
		std::vector<std::string> singleNotes;
		std::vector<std::string> notes;

		COMPONENT(JustNote, Component, singleNotes, notes)
	};
}
