#pragma once

#include "engine/core/Component.h"

// The lessons of a newcomer's first minutes, done as the hand on the screen shows them.
namespace TestAutomation {
	// A first burger.
	class TutorialTests : public Component {
	public:
		Routine PlayTutorial();
		COMPONENT(TutorialTests, Component)

	protected:
		void OnCreate() override;
	};

	// From the map into the next level.
	class SceneMapTutorialTests : public Component {
	public:
		Routine SceneMapTutorial();
		COMPONENT(SceneMapTutorialTests, Component)

	protected:
		void OnCreate() override;
	};

	// The first fries, in the second level.
	class Tutorial2Tests : public Component {
	public:
		Routine PlayTutorial2();
		COMPONENT(Tutorial2Tests, Component)

	protected:
		void OnCreate() override;
	};

	// Into the third level, which has no lesson of its own.
	class Tutorial3Tests : public Component {
	public:
		Routine PlayTutorial3();
		COMPONENT(Tutorial3Tests, Component)

	protected:
		void OnCreate() override;
	};
}
