#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"

// The world tour's hearts on its screen. They come back while it is shown.
class UIWorldTourHeart : public Component {
public:
	void OnSetDataUI();
	// Above what else is shown in this order.
	void OnSetLayerTopbar(int order);
	void OnClickButtonAddHeart();
	void OnClickButtonAddGem();
	void OnClickButtonAddCoin() {}

protected:
	void OnEnable() override;
	void OnStart() override;

private:
	void Refresh();

	Ref<Text> txtHeart;           // the time until the next heart, or that they are full
	Ref<Text> txtHeartTimerSmall; // the same beside btnAddHeart
	Ref<Text> txtCountInfinity;
	Ref<Text> txtNumHeart;
	Ref<Button> btnAddHeart; // while there is none
	Ref<Node> groupHeartNormal;
	Ref<Node> groupHeartInfinity;
	Ref<Canvas> canvasComponent;

	COMPONENT(UIWorldTourHeart, Component, txtHeart, txtHeartTimerSmall, txtCountInfinity, txtNumHeart, btnAddHeart, groupHeartNormal,
		groupHeartInfinity, canvasComponent)
};
