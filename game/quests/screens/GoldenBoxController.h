#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/foundation/Singleton.h"

// Warns players who give up a level of what they would lose: the golden box, the streak's bonus, an ingredient. The first tap on
// "give up" brings this warning, the second one gives up.
class GoldenBoxController : public Singleton<GoldenBoxController> {
public:
	// Shows the warning. False when there is nothing to lose, and from the second call on.
	bool CheckShowWarning();

protected:
	void OnEnable() override;

private:
	void CheckShowGoldenBox();
	void CheckShowWinStreak();
	void CheckShowIngredient();
	void Show(Button* bubble, bool isShown);
	// Explains what was tapped. A second tap on the same bubble hides the explanation.
	void ShowBubbleInfor(Button* bubble, const std::string& key);
	void HideBubbleInfor();

	Ref<Node> objWarning;
	Ref<Button> bubbleGolden;
	Ref<Button> bubbleWinningStreak;
	Ref<Button> bubbleIngredient;
	Ref<Text> txtCoinBonus;
	Ref<Image> iconIngredient;
	Ref<Text> txtNumIngredient;
	Ref<Node> bubbleInfor; // the explanation
	Ref<Text> txtInfor;
	COMPONENT(GoldenBoxController, Singleton<GoldenBoxController>, objWarning, bubbleGolden, bubbleWinningStreak, bubbleIngredient, txtCoinBonus,
		iconIngredient, txtNumIngredient, bubbleInfor, txtInfor)

	bool isCallShow = false;
	bool showWarning = false;
	Ref<Button> explained;
	Tween hide;
};
