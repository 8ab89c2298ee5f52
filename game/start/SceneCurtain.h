#pragma once

#include "engine/core/Component.h"

#include <string>

class CanvasGroup;

// Covers the screen softly while one scene makes room for the next, and clears it again.
//
//	SceneCurtain::Close(0.4f);      // then change the scene: the rest happens by itself
class SceneCurtain : public Component {
public:
	// Clears the next scene after a pause. Null when there is no curtain.
	static SceneCurtain* Close(float seconds, float pause = 0.05f);
	// What the screen shows stays until the next scene has taken over, and clears then.
	static void Keep(Node* screen, float pause = 0.05f);
	// Clears the present one, since no other comes after all.
	void Open();

protected:
	void OnCreate() override;

private:
	Ref<CanvasGroup> cover;
	float pause = 0;

	COMPONENT(SceneCurtain, Component, cover)
};
