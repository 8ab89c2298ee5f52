#pragma once

#include "engine/core/Component.h"

class Button;
class RectMask;
class ScrollView;

// A column of round buttons beside the map. Once more are shown than have room, it scrolls. An arrow leads further down, and from
// the end back to the top.
class ButtonColumn : public Component {
public:
	static constexpr float hegihtBtnInGroup = 154; // from one button to the next

	// What holds the buttons.
	Node* GetContent() const;
	// Scrolls until the button is the second one from above.
	void Show(const Node* button);

protected:
	void OnStart() override;
	void OnUpdate() override;

private:
	void Refresh();
	// Scrolls until so many buttons are hidden above.
	void ScrollTo(int count);

	Ref<ScrollView> viewport;
	Ref<RectMask> mask;
	Ref<Node> arrows;
	Ref<Button> btnUp;
	Ref<Button> btnDown;

	COMPONENT(ButtonColumn, Component, viewport, mask, arrows, btnUp, btnDown)
};
