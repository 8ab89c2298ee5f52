#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/foundation/Singleton.h"

// Shows on the popups that end a level what the player would lose with it: the golden box, the streak's bonus, an ingredient.
// The first tap on "give up" brings these, the second one gives up.
class GoldenBoxController : public Singleton<GoldenBoxController> {
public:
	// False when there is nothing to lose, and from the second time on.
	bool CheckShowWarning();

protected:
	void OnEnable() override;

private:
	void CheckShowGoldenBox();
	void CheckShowWinStreak();
	void CheckShowIngredient();
	void Show(Button* bubble, bool isShown);
	// A second tap on the same one hides it again.
	void ShowBubbleInfor(Button* bubble, const std::string& key);
	void HideBubbleInfor();

	Ref<Node> objWarning;
	Ref<Button> bubbleGolden;
	Ref<Button> bubbleWinningStreak;
	Ref<Button> bubbleIngredient;
	Ref<Text> txtCoinBonus;
	Ref<Image> iconIngredient;
	Ref<Text> txtNumIngredient;
	Ref<Node> bubbleInfor; // explains the one that was tapped
	Ref<Text> txtInfor;
	COMPONENT(GoldenBoxController, Singleton<GoldenBoxController>, objWarning, bubbleGolden, bubbleWinningStreak, bubbleIngredient, txtCoinBonus,
		iconIngredient, txtNumIngredient, bubbleInfor, txtInfor)

	bool isCallShow = false;
	bool showWarning = false;
	Ref<Button> explained;
	Tween hide;
};
