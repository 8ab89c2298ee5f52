#pragma once

#include "engine/core/Component.h"

// On the list of trophies: once it moves, nobody points at one any more.
class ScrollUITrophy : public Component {
protected:
	void OnStart() override;

private:
	void OnDrag();
	COMPONENT(ScrollUITrophy, Component)
};
