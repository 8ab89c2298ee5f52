#pragma once

#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/UIPopWindows.h"

// The question-and-notice popup. It shows the MessageBoxData that it is opened with; see UIUtils::ShowMsgBox.
class MsgBoxBase : public UIPopWindows {
public:
	// Whether a lesson covers the screen, above all popups. Then the box comes above the lesson, or nobody could answer it. Start-up
	// connects it.
	static inline bool (*isScreenCovered)() = [] { return false; };

	void OnShow() override;
	void OnClickBtnOutSide() override;
	virtual void OnShowMsgBox();
	// Also for a box that is open already: nothing of its former request stays.
	virtual void SetData(const MessageBoxData& messageBoxData);

protected:
	void OnCreate() override;
	void OnDestroy() override;
	void InitBtnEvents() override;
	void RemoveBtnListeners() override;

	struct ButtonLook {
		Ref<Sprite> normal;
		Ref<Sprite> pressed;
		RECORD(normal, pressed)
	};

	Ref<Button> btnYes;
	Ref<Button> btnNo;
	Ref<Text> txtMessage;
	Ref<Node> header;     // around the title
	Ref<Node> belowTitle; // room for what the header covers
	Ref<Text> txtYes;
	Ref<Text> txtNo;
	Ref<Text> txtTitle;
	ButtonLook sprRed;
	ButtonLook sprYellow;
	ButtonLook sprGreen;
	MessageBoxData msgBoxData;

private:
	void OnClickYes();
	void OnClickNo();
	void OnClickClose();
	void Answer(const Action<>& choice);
	bool IsTakenAfter(const Action<>& choice);
	void ShowTexts();
	void ShowButtons();
	void SetLook(Button* button, ColorType color, const ButtonLook& usual);

	ButtonLook usualYes; // the template's
	ButtonLook usualNo;
	int placeOfYes = 0;  // among its siblings
	int requestCount = 0;
	bool isYesLocked = false;

	COMPONENT(MsgBoxBase, UIPopWindows, btnYes, btnNo, txtMessage, header, belowTitle, txtYes, txtNo, txtTitle, sprRed, sprYellow, sprGreen)
};
