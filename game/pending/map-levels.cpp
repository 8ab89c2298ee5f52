// The list of levels.

#include "engine/ui/Button.h"
#include "game/map/screens/LevelItem.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/ui/effects/ChestAnimation.h"

REGISTER(LevelItem)
REGISTER(UISelectLevel)

// --- the list ---

void UISelectLevel::OnMapChange(int) {}
void UISelectLevel::ResetLevel() {}
void UISelectLevel::Show() {}
void UISelectLevel::Hide() {}
void UISelectLevel::CheckShowBtnNextBack() {}
void UISelectLevel::SetNewBgLevel() {}
void UISelectLevel::CheckSyncData() {}

// Minus one lies outside the range of zero-based indices, so a caller can tell it from the first
// level. Test for it before using the result as an index.
int UISelectLevel::LevelGameLoseOrBackMap() const {
	return -1;
}

void UISelectLevel::ScrollToLevel(int) {}
void UISelectLevel::ScrollToLevelRecomentNew() {}
void UISelectLevel::ScrollToLevelLastPlay() {}
void UISelectLevel::ScrollToIndexAndOpenGoal(int) {}

// Null whatever the index, so callers have to check before touching the cell.
LevelItem* UISelectLevel::GetLevelItemByLevelIndex(int) {
	return nullptr;
}

Node* UISelectLevel::GetItemWithLevel(int) {
	return nullptr;
}

// --- its buttons ---

void UISelectLevel::OnClickBtnNextLevel() {}
void UISelectLevel::PlayLevelReplay() {}
void UISelectLevel::OnClickBtnNavigation() {}
void UISelectLevel::OpenNavigation() {}
void UISelectLevel::ShowAnimHandBtnNextLv() {}
void UISelectLevel::HideAnimHandBtnNextLv() {}

// --- gates and keys ---

void UISelectLevel::OnClickBtnUnlock() {}
void UISelectLevel::RunEffectAddKey() {}
void UISelectLevel::RunFxOpenLevel() {}

// False is returned without running the Action, so the caller has to carry on by itself.
bool UISelectLevel::CheckClaimLastStage(Action<>) {
	return false;
}

// Exactly one of the two callbacks runs, and it does so before this returns. Because no gift box
// is shown, onDontShowGift is called at once. Without that call, whatever the caller placed in it
// would not happen. The Action<int> is left unrun for any flag.
void UISelectLevel::CheckShowAnimGiftBox(bool, Action<> onDontShowGift, Action<int>) {
	onDontShowGift();
}

// --- a cell ---

void LevelItem::InitData(int) {}
void LevelItem::OnTapkButtonLevel() {}
void LevelItem::OnClickButtonLevel() {}
void LevelItem::OnClickBtnGift() {}
void LevelItem::OnSetTypeLevel() {}
void LevelItem::SetStatusLevelChoose() {}
void LevelItem::SetStatusLevelPass() {}
void LevelItem::SetStatusLevelLock() {}
void LevelItem::SetIconLevelLock() {}
void LevelItem::CheckShowIconGiftBox() {}
void LevelItem::SetKeyRequire() {}
void LevelItem::UpdateCurrentKeyRequire() {}
void LevelItem::AddKey() {}
// This Action is dropped, unlike the one in CheckShowAnimGiftBox, so a sequence must not continue
// from it.
void LevelItem::OffChestWhenPlayRouteFly(Action<>) {}
void LevelItem::OffChestWhenTutOpenChestClick(Action<>) {}
void LevelItem::ShowPopupInfor() {}
void LevelItem::RunAnimUnlockLevel(int) {}
