#pragma once

#include "engine/core/Node.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"

#include <any>
#include <string>

// What every popup has: its parts, and what its opener gave it. Derive popups from UIPopWindows.
class UIBase : public Component {
public:
	Ref<Canvas> uiCanvas;  // its own, which places it among the other popups
	std::string popupName; // the key that PopupManager knows it by: the template's path and the suffix

	// The record that the opener gave; null when it gave none or one of another kind.
	template <class Record>
	const Record* GetArgs() const {
		return std::any_cast<Record>(&args);
	}

	Action<> showCallBack; // a hook for the popup's own code; none uses it yet
	Action<> hideCallBack; // UITopbarManager's: the top bar changes back
	Action<> onShowCallBack; // the opener's: it has appeared
	Action<> onHideCallBack; // and gone

	virtual void Show() { showCallBack(); }
	virtual void Hide() { hideCallBack(); }

protected:
	Ref<Button> btnClose;
	Ref<Button> btnOutSide; // the dark background; a tap on it is one outside of the popup
	Ref<Node> root;         // the panel
	Ref<Animator> anim;
	Ref<CanvasGroup> canvasGroup; // the panel's
	std::any args;

	COMPONENT(UIBase, Component, btnClose, btnOutSide, root, anim)
};
