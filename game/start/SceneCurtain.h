#pragma once

#include "engine/core/Component.h"

#include <string>

class CanvasGroup;

// Covers the screen softly while one scene makes room for the next, and clears it again.
//
//	SceneCurtain::Close(0.4f);      // then change the scene: the rest happens by itself
class SceneCurtain : public Component {
public:
	// Covers the screen within so many seconds. When the next scene is there, the curtain waits for the pause and opens. Null when its
	// template is missing.
	static SceneCurtain* Close(float seconds, float pause = 0.05f);
	// Uses what this screen shows as the curtain, so that it stays in sight until the next scene is there.
	static void Keep(Node* screen, float pause = 0.05f);
	// Opens it, also without a next scene.
	void Open();

protected:
	void OnCreate() override;

private:
	Ref<CanvasGroup> cover;
	float pause = 0;

	COMPONENT(SceneCurtain, Component, cover)
};
