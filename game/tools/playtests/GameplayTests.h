#pragma once

#include "engine/core/Component.h"

#include <string>

namespace TestAutomation {
	// Plays a level of the diner until it is won, one guest after the other. A lost one raises an Error.
	class GameplayTests : public Component {
	public:
		Routine PlayGame();
		bool IsEndLevel() const;

		COMPONENT(GameplayTests, Component)

	protected:
		void OnCreate() override;

	private:
		void FindKitchen();
		// Finds a dish that a guest still waits for; none when nobody does. Looks at one guest in each frame.
		Routine FindRequestOrder();
		Routine DoOrderMainOrder1_1(); // a burger
		Routine DoOrderDrinkOrder1();  // the second dish: fries

		std::string _requestOrder;
		Ref<Node> _gameplayObj;         // the level
		Ref<Node> _interactionItemsObj; // its kitchen
		Ref<Node> _mainCookingObj;      // the grill's patties
		Ref<Node> _mainFood;            // burgers on their plates
		Ref<Node> _drinkMachineInInteraction; // the fryer's basket
		Ref<Node> _drinkInInteraction;  // bags of fries
		Ref<Node> _baseInInteraction;   // buns
		Ref<Node> _rawInInteraction;    // patties for the grill
	};
}
