#pragma once

#include "engine/core/Component.h"

// Hides a trophy's explanation once the list of trophies moves.
class ScrollUITrophy : public Component {
protected:
	void OnStart() override;

private:
	void OnDrag();
	COMPONENT(ScrollUITrophy, Component)
};
