#pragma once

#include "engine/core/Component.h"

class Button;
class EventPopupController;

// A bubble that explains something in the window of a server's popup. Its button and the bubble itself show and hide it.
class EventPopupMsgInfor : public Component {
public:
	int bubbleId = 0;
	Ref<EventPopupController> evtController;
	void HideBubble();

protected:
	void OnStart() override;

private:
	void Toggle();

	Ref<Button> inforButton;
	Ref<Button> bubbleButton;
	Ref<Node> bubbleObj;

	COMPONENT(EventPopupMsgInfor, Component, bubbleId, inforButton, bubbleButton, bubbleObj)
};
