#pragma once

#include "engine/core/Component.h"

#include <memory>
#include <vector>

class Image;
class Node;
class SceneLoad;
class SplashStage;

// Leads through the splash: the Play button pops up, the next scene is loaded behind it, the day breaks, and a tap on
// Play opens the diner and goes on to that scene. A missing widget is skipped; without the button nothing is loaded.
class StartGameMain : public Component {
public:
	virtual void _PlayClick();

protected:
	void OnStart() override;

private:
	void Init();
	void OnButtonShown();
	Routine LoadNextScene();
	void OnLoaded();
	void AllowPlay();
	Routine EnterNextScene();
	void ShowEffects(bool isVisible);

	float btnPlayScale = 1.2f; // the button's size once it is there
	Ref<Node> objButtonPlay;
	Ref<Node> txtPlay;
	Ref<Node> objIconLoading;
	Ref<Node> objLoading; // the bar after a tap on Play
	Ref<Image> imgFade;   // the night over the street
	std::vector<Ref<Node>> lstEffect;
	Ref<SplashStage> stage;

	std::shared_ptr<SceneLoad> asyncLoad;
	bool isPlay = false; // the button takes taps

	COMPONENT(StartGameMain, Component, btnPlayScale, objButtonPlay, txtPlay, objIconLoading, objLoading, imgFade, lstEffect, stage)
	OPERATIONS(_PlayClick)
};
