#pragma once

#include "game/ui/MessageBoxData.h"
#include "game/ui/UIPopWindows.h"

class Text;

// The question-and-notice popup. It shows the MessageBoxData that it is opened with; see UIUtils::ShowMsgBox.
class MsgBoxBase : public UIPopWindows {
public:
	void OnShow() override;
	void OnClickBtnOutSide() override;
	virtual void OnShowMsgBox();
	// Also for a box that is open already: nothing of its former request stays.
	virtual void SetData(const MessageBoxData& messageBoxData);

protected:
	void OnCreate() override;
	void OnDestroy() override;

	Ref<Button> btnYes;
	Ref<Button> btnNo;
	Ref<Text> txtMessage;
	Ref<Node> header; // around the title
	Ref<Text> txtYes;
	Ref<Text> txtNo;
	Ref<Text> txtTitle;
	Ref<Sprite> sprRed; // the buttons' pictures
	Ref<Sprite> sprYellow;
	Ref<Sprite> sprGreen;
	MessageBoxData msgBoxData;

	COMPONENT(MsgBoxBase, UIPopWindows, btnYes, btnNo, txtMessage, header, txtYes, txtNo, txtTitle, sprRed, sprYellow, sprGreen)
};
