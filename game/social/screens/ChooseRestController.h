#pragma once

#include "game/ui/popups/UIPopWindows.h"

#include <vector>

class ChooseRestItem;
class ScrollView;

// Asks for which restaurant the team is to give coins.
class ChooseRestController : public UIPopWindows {
public:
	// The chosen restaurant; null without one. Read it in the callback, since it ends with the popup.
	static inline Ref<ChooseRestItem> currentRestItem;

	void OnShow() override;
	// Called when the player has chosen and the popup is closed.
	void InitSendCallBack(Action<> callBack) { OnSendCallBack = std::move(callBack); }
	void OnSelect(ChooseRestItem* item);

protected:
	void OnStart() override;

private:
	void Init();
	void OnClickBtnAsk();

	Action<> OnSendCallBack;
	std::vector<Ref<ChooseRestItem>> listRestItems;

	Ref<ChooseRestItem> chooseRestItem;
	Ref<Button> btnAsk;
	Ref<ScrollView> scrollRect;

	COMPONENT(ChooseRestController, UIPopWindows, chooseRestItem, btnAsk, scrollRect)
};

// A restaurant to choose. A second tap takes the choice back.
class ChooseRestItem : public Component {
public:
	int id_map = 0;

	void Init(int restaurant, ChooseRestController* controller);
	void Mark(bool isChosen);

private:
	void UpdateUi();

	Ref<Button> btnChoose;
	Ref<Image> imgRest;
	Ref<Text> txtName;
	Ref<Text> txtQuantity;
	Ref<Node> checkMark;

	COMPONENT(ChooseRestItem, Component, btnChoose, imgRest, txtName, txtQuantity, checkMark)
};
