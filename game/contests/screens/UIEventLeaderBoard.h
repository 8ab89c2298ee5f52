#pragma once

#include "game/contests/DataLeaderEvent.h"
#include "game/contests/ItemRanking.h"
#include "game/ui/popups/UIPopWindows.h"

// The weekly event's boards. Whoever opens it chooses one, before it has started.
class UIEventLeaderBoard : public UIPopWindows {
public:
	static inline Ref<UIEventLeaderBoard> Instance; // the one that is open
	PosSelected PosReward;                  // the board whose gifts were asked for last
	EventQM::ItemRanking myItemRankingData; // the player's own row

	void ShowTabDefault();
	void ShowTabWithIndex(PosSelected pos);
	void OnClickButtonTypeTab(int index);
	void OnClickButtonRes(int index);

	COMPONENT(UIEventLeaderBoard, UIPopWindows)
};
