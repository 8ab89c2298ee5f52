// The contests' screens.

#include "game/contests/screens/EventQMController.h"
#include "game/contests/screens/UIEventLeaderBoard.h"
#include "game/contests/screens/UILeaderBoard.h"

namespace EventQM {
	void EventQMController::CreatListBtn() {}
	void EventQMController::HideAllButton() {}
	void EventQMController::CheckAutoShowPopupEvent(int, Action<bool> onShow, Action<>) { onShow(false); }
	void EventQMController::RetrySendScoreCache() {}

	void UILeaderBoard::OnClickBtnLeader(int, bool) {}
	void UILeaderBoard::OnClickBtnChampion(int, bool) {}
}

void UIEventLeaderBoard::ShowTabDefault() {}
void UIEventLeaderBoard::ShowTabWithIndex(PosSelected) {}
void UIEventLeaderBoard::OnClickButtonTypeTab(int) {}
void UIEventLeaderBoard::OnClickButtonRes(int) {}
