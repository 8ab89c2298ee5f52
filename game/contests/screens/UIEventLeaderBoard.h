#pragma once

#include "game/contests/DataLeaderEvent.h"
#include "game/ui/popups/UIPopWindows.h"

// The weekly event's boards. Whoever opens it chooses one, before it has started.
class UIEventLeaderBoard : public UIPopWindows {
public:
	void ShowTabDefault();
	void ShowTabWithIndex(PosSelected pos);
	void OnClickButtonTypeTab(int index);
	void OnClickButtonRes(int index);

	COMPONENT(UIEventLeaderBoard, UIPopWindows)
};
