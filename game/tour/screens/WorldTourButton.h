#pragma once

#include "engine/core/Component.h"

class Button;
class Text;

// The map's button for the world tour, with the time that is left. WorldMapUIController::UpdateWorldTourButton refreshes it.
class WorldTourButton : public Component {
public:
	// Shows the button once the tour is open for the player, and the server has told of it and of the player's progress there.
	void UpdateButtonUi();
	void OnClickButton();

protected:
	void OnStart() override;

private:
	void OnCountTime();

	RoutineHandle countdown;
	Ref<Button> btnWorldTour;
	Ref<Text> txtTimer;

	COMPONENT(WorldTourButton, Component, btnWorldTour, txtTimer)
};
