// The contests' screens.

#include "game/contests/screens/UIEventLeaderBoard.h"

void UIEventLeaderBoard::ShowTabDefault() {}
// Selecting a tab stores no index, so there is no selection to read back.
void UIEventLeaderBoard::ShowTabWithIndex(PosSelected) {}
void UIEventLeaderBoard::OnClickButtonTypeTab(int) {}
void UIEventLeaderBoard::OnClickButtonRes(int) {}
