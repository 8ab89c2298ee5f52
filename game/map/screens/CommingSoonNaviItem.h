#pragma once

#include "engine/core/Component.h"

class Button;
class Image;
class Text;

// The last card of the restaurant list: the restaurant to come, and ways to hear of it. Those that lead nowhere are hidden.
class CommingSoonNaviItem : public Component {
protected:
	void OnStart() override;

private:
	Ref<Node> root;
	Ref<Text> txtRestName;
	Ref<Image> view;
	Ref<Node> txtFollow; // says what the buttons are for
	Ref<Button> btnEmail;
	Ref<Button> btnFace;
	Ref<Button> btnInstagram;
	Ref<Node> txtSoon; // stands in for the buttons

	COMPONENT(CommingSoonNaviItem, Component, root, txtRestName, view, txtFollow, btnEmail, btnFace, btnInstagram, txtSoon)
};
