#pragma once

#include "engine/core/Component.h"

#include <string>

class Graphic;

// Covers the screen softly while one scene makes room for the next, and clears it again.
//
//	SceneCurtain::Close(0.4f);      // then change the scene: the rest happens by itself
class SceneCurtain : public Component {
public:
	static void Close(float seconds);

protected:
	void OnCreate() override;

private:
	void Open();

	Ref<Graphic> cover;

	COMPONENT(SceneCurtain, Component, cover)
};
