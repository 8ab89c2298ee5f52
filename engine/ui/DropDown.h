#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

class Button;
class Text;

// Lets the player choose one of several answers: a tap opens the list of them, the next one chooses.
//
//	dropDown +DropDown
//		btnOpen +Image +Button
//			txtChosen +Text            # says at first what is asked for
//		options active=false +Image +VerticalLayout
//			first +Image +Button       # one for each answer, with a text somewhere in it
//				label +Text
class DropDown : public Component {
public:
	Listeners<int> onChanged;
	// The chosen one, from 0; -1 before there was a choice.
	int GetValue() const { return value; }

protected:
	void OnStart() override;

private:
	void Choose(int index);

	int value = -1;
	Ref<Button> btnOpen;
	Ref<Text> txtChosen;
	Ref<Node> options;

	COMPONENT(DropDown, Component, btnOpen, txtChosen, options)
};
