#pragma once

#include "game/ui/popups/UIPopWindows.h"

enum class TrackingAnswer;
class Button;

// Explains the system's question whether the player may be tracked, and then has it asked. Nothing opens it yet.
class UIAppTracking : public UIPopWindows {
	Ref<Button> btnNext;
	Ref<Node> blurObject; // covers the popup while the question is open
	COMPONENT(UIAppTracking, UIPopWindows, btnNext, blurObject)
public:
	void OnShow() override;

protected:
	void OnStart() override;

private:
	void OnClickBtnNext();
	void OnAuthorizationRequestDone(TrackingAnswer answer);
	Routine CloseNextFrame();
};
