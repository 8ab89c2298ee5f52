#pragma once

#include "engine/core/Action.h"
#include "engine/drawing/Sprite.h"

#include <map>
#include <string>

// The colour of a message box's button.
enum class ColorType { None, Red, Yellow, Green };

// What a message box says and does. Texts are terms; one that isn't is shown as it stands.
//
//	UIUtils::ShowMsgBox({.chooseYes = {this, &UITeam::Leave}, .message = "leave_team_msg", .yesText = "Leave", .noText = "Stay"});
struct MessageBoxData {
	Action<> chooseYes;     // before the box closes
	Action<> chooseNo;      // likewise
	Action<> chooseOutside; // after a tap beside the box has closed it
	Action<> chooseClose;   // the close button, before the box closes
	Action<> onDestroy;     // the box is gone, however that came
	std::string message;
	std::string title;   // empty: no header
	std::string yesText; // empty: no such button
	std::string noText;
	Ref<Sprite> spriteIcon; // only boxes with a picture show it
	bool revertBtn = false; // Yes stands behind No
	float alphaBG = -1;     // how dark the background is at first; -1: as with every popup
	bool hideCloseBtn = false;
	bool lockButtonAfterClick = false; // Yes can be chosen once
	bool hideOutSideBtn = false;       // a tap beside the box does nothing
	bool uiTopLayer = false;           // above every popup, also those opened later
	std::map<std::string, std::string> msgI18n_params;
	std::map<std::string, std::string> titleI18n_params;
	ColorType colorBtnLeft = ColorType::None;  // of Yes; None: the template's
	ColorType colorBtnRight = ColorType::None; // of No
	bool dontClosePopup = false; // Yes and No leave the box open
};
