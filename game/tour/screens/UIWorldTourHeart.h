#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"

// The counter of hearts on the world tour's screen. Hearts come back while it is shown.
class UIWorldTourHeart : public Component {
public:
	void OnSetDataUI();
	void OnClickButtonAddHeart();

protected:
	void OnEnable() override;
	void OnStart() override;

private:
	void Refresh();

	Ref<Text> txtHeart;           // the time until the next heart, or that they are full
	Ref<Text> txtHeartTimerSmall; // in its place beside btnAddHeart
	Ref<Text> txtCountInfinity;
	Ref<Text> txtNumHeart;
	Ref<Button> btnAddHeart; // shown while the player has no heart
	Ref<Node> groupHeartNormal;
	Ref<Node> groupHeartInfinity;
	Ref<Canvas> canvasComponent;

	COMPONENT(UIWorldTourHeart, Component, txtHeart, txtHeartTimerSmall, txtCountInfinity, txtNumHeart, btnAddHeart, groupHeartNormal,
		groupHeartInfinity, canvasComponent)

	// --- nothing calls these yet ---
public:
	// Draws the counter above what has a lower order.
	void OnSetLayerTopbar(int order);
	void OnClickButtonAddGem();
	void OnClickButtonAddCoin() {}
};
