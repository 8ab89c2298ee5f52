#pragma once

#include "engine/core/Component.h"

class SkeletonView;

// A customer who waits before the diner: pops up behind the flowers, looks about, and greets the player now and then.
class SplashGuest : public Component {
public:
	void Cheer();

protected:
	void OnStart() override;

private:
	Routine Live();
	// Plays it once and goes back to waiting.
	void Play(const char* animation);

	float delay = 0; // before the customer comes
	float height = 440; // how far down they hide before that
	Ref<SkeletonView> view;

	COMPONENT(SplashGuest, Component, delay, height, view)
};
