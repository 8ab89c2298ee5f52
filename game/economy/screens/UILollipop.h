#pragma once

#include "engine/motion/Tween.h"
#include "game/ui/input/DoubleTap.h"
#include "game/ui/popups/UIPopWindows.h"

class FxLollipop;
class Image;
class SkeletonView;
struct LollipopConfigure;

// The lollipop truck: gives lollipops, then waits until there are more. Gems shorten the wait, and make the truck larger.
class UILollipop : public UIPopWindows {
public:
	static inline Ref<UILollipop> Instance; // while it is open

	void OnShow() override;

	// Gives lollipops without asking for anything: in the lesson as many as its setting says, else collectQty; -1: as many as the truck
	// gives at a time.
	void OnClickButtonCollect(bool isTutorial, int collectQty);
	// The same where there is room for them; for gems while the truck isn't ready.
	void OnClickBtnCollectCheckCapacity(bool collectByGem);
	void OnClickButtonUpgrade();

protected:
	void OnCreate() override;
	void OnStart() override;

private:
	void SetData(bool updateWithAnim);
	void ShowLevel(const LollipopConfigure& row, bool updateWithAnim);
	void ShowHeld();
	void UpdateTimer();
	void OpenCapacity(const LollipopConfigure& row, bool collectByGem);
	void Collect(int quantity, bool collectByGem);
	// They are the player's, and the wait for the next ones begins.
	void Give(int quantity);
	void PlayCollect(int quantity);

	int costSpeedUp = 200; // gems for not waiting
	DoubleTap collection; // btnCollectByGem comes where btnCollect was, under the same finger
	DoubleTap purchase; // of a larger truck
	Tween fill;
	Tween move;

	Ref<SkeletonView> truck;
	Ref<FxLollipop> fxLollipop; // is copied
	Ref<Text> txtYouHave;
	Ref<Text> txtGetTime;
	Ref<Button> btnCollect;
	Ref<Button> btnCollectByGem;
	Ref<Text> txtCollectByGemCost;
	Ref<Node> timerRoot;
	Ref<Text> txtTime;
	Ref<Text> txtLevel;
	Ref<Image> progressFillAmount;
	Ref<Node> levelObj; // stands where the bar ends, between these two
	Ref<Node> progressStart;
	Ref<Node> progressEnd;
	Ref<Node> upgradeAbleRoot;
	Ref<Text> txtCurrentQty;
	Ref<Text> txtNextQty;
	Ref<Button> btnUpgrade;
	Ref<Text> txtUpgradeCost;
	Ref<Node> maxRoot;
	Ref<Text> txtMaxQty;

	COMPONENT(UILollipop, UIPopWindows, truck, fxLollipop, txtYouHave, txtGetTime, btnCollect, btnCollectByGem, txtCollectByGemCost, timerRoot, txtTime,
		txtLevel, progressFillAmount, levelObj, progressStart, progressEnd, upgradeAbleRoot, txtCurrentQty, txtNextQty, btnUpgrade, txtUpgradeCost,
		maxRoot, txtMaxQty)
};
