#pragma once

#include "game/level/GameplayPopupBaseController.h"

class Button;
class SkeletonView;
class Text;

// Sells lollipops, groceries and happy hours during a level, to players who have run out of them: as many as they like, and
// one may start as soon as the popup closes. The kind stands in GameplayManager::CurrentBuyBoosterPopupType.
class UIBuyBoostGameplay : public GameplayPopupBaseController {
public:
	void OnShow() override;
	void OnClickBtnClose() override;
	// For the lesson: never switches it off again.
	void OnClickBtnUseTut();

protected:
	void UpdateUI() override;
	void OnStart() override;

private:
	void Setups();
	void UpdateQuantity();
	void UpdateUseUi();
	void ShowNumber();

	void OnClickButtonAdd();
	void OnClickButtonSub();
	void OnPressed_Buy();
	void AddNumBoostByType(int gemSub);
	void OnBought();
	void OnClickBtnUse();

	void PlayAnim(const std::string& animName, bool loop, Action<> onComplete = {});
	void PlayAnimBuy(Action<> onFinish);
	void BlockTouch();
	void UnBlockTouch();

	int number = 1;       // how many to buy
	int priceBoost = 120; // gems for one
	int currentQuantity = 0; // what the player has
	bool isUsing = false;
	std::string animIdle;
	std::string animActive;
	Tween counting;

	Ref<Node> blockTouch; // over everything, while it celebrates
	Ref<SkeletonView> boostAnim;
	Ref<Button> btnUse;
	Ref<Text> txtQuantity;
	Ref<Node> slotObj; // behind it
	Ref<Node> imgBgSelect; // the use button's background while one will start
	Ref<Node> useRoot;
	Ref<Node> unuseRoot;
	Ref<Text> titleText;
	Ref<Text> txtContent;
	Ref<Text> txtNumber;
	Ref<Text> txtPrice;
	Ref<Button> btnSub;
	Ref<Button> btnAdd;
	Ref<Button> btnBuy;

	COMPONENT(UIBuyBoostGameplay, GameplayPopupBaseController, blockTouch, boostAnim, btnUse, txtQuantity, slotObj, imgBgSelect, useRoot,
		unuseRoot, titleText, txtContent, txtNumber, txtPrice, btnSub, btnAdd, btnBuy)
};
