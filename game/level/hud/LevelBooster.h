#pragma once

#include "engine/core/Component.h"
#include "game/data/BOOST_TYPE.h"

class Image;
class Text;

namespace Gameplay {
	// The button of a booster that is used within a level, on the template Common/LevelBooster: how many there are, or a plus that
	// offers some, and the time that is left of a running one. What the booster does stands in BoosterEffect.
	class LevelBooster : public Component {
	public:
		BOOST_TYPE booster = BOOST_TYPE::BOOST_TYPE_COUNT;

		// At a level's beginning: shows the button only if its booster is unlocked.
		void Reset();
		void Refresh();
		// Uses one, or offers some when there are none. A lesson's press costs nothing.
		void Press(bool useByTutorial);
		void ShowTimeLeft(bool isShown);
		void SetTimeLeft(const std::string& text);
		// The button's parent, which shrinks under the finger.
		Node* GetPlace() const;

	protected:
		void OnStart() override;

	private:
		void ShowRunning(int seconds);
		void ShowMarks(bool areShown);

		Ref<Node> value; // a badge with the number
		Ref<Text> number;
		Ref<Node> plus;
		// Only boosters that last have these.
		Ref<Node> running;
		Ref<Image> process;
		Ref<Node> check;
		Ref<Text> countdown;

		COMPONENT(LevelBooster, Component, booster, value, number, plus, running, process, check, countdown)
	};
}
