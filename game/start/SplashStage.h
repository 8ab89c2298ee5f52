#pragma once

#include "engine/core/Component.h"

#include <vector>

class CanvasGroup;
class Node;

// The street on the splash: fits itself to wide phones and tall tablets, wakes up when the game is ready, and lets the
// player in. Stands beside the canvas.
class SplashStage : public Component {
public:
	// The lamps go out, and the customers cheer one after the other.
	void BreakDay();
	// The doors open, and the view goes in while the curtain closes.
	void OpenDiner();

protected:
	void OnEnable() override;
	void OnStart() override;
	void OnResize() override;

private:
	void Fit();
	void CheerAll(float pause);

	Ref<Node> logo;
	Ref<Node> doorLeft;
	Ref<Node> doorRight;
	std::vector<Ref<CanvasGroup>> night; // lights and shadows that go when the day breaks
	std::vector<Ref<Node>> depths; // from the back to the front: nearer ones grow more on the way in

	COMPONENT(SplashStage, Component, logo, doorLeft, doorRight, night, depths)
};
