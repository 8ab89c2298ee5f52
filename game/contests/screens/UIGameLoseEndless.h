#pragma once

#include "game/ui/popups/UIPopWindows.h"

class Button;
class Image;
class Sprite;
class Text;

// A level without end is over: first it tells what ended it, then the score, which goes to the weekly event. Its ways on are
// the map and the same level again.
class UIGameLoseEndless : public UIPopWindows {
public:
	// Only its buttons lead on: the kitchen behind it is closed.
	void OnClickBtnOutSide() override {}

	void OnClickButtonNext();
	void OnClickButtonGreat();
	void OnClickBtnRetry();

protected:
	void OnEnable() override;

private:
	void OnSubmitScoreEvent();
	void InitEvent();
	void InitUi();
	void SetTextScore();
	void SetConditionFail();
	void ShowReason(Sprite* icon, const char* text);
	void RunFxIconFail();
	void RunFxMcWin();

	bool isCounted = false; // hidden and shown again, it isn't another level

	Ref<Node> panelFail;
	Ref<Node> panelWin;
	Ref<Image> iconFail;
	Ref<Text> txtFail;
	Ref<Sprite> sprBurn;
	Ref<Sprite> sprTrash;
	Ref<Sprite> sprCusLeave;
	Ref<Text> txtCurrentScore;
	Ref<Text> txtBestScore;
	Ref<Button> btnNextFail;
	Ref<Button> btnGreat;
	Ref<Button> btnRetry;

	COMPONENT(UIGameLoseEndless, UIPopWindows, panelFail, panelWin, iconFail, txtFail, sprBurn, sprTrash, sprCusLeave, txtCurrentScore, txtBestScore,
		btnNextFail, btnGreat, btnRetry)
};
