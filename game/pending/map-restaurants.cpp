// The list of restaurants, and their downloads.

#include "game/map/APIItemMapSupport.h"
#include "game/map/screens/NaviItem.h"
#include "game/map/screens/UINavigation.h"

// Both classes are registered at global scope, where they are declared, outside Gameplay.
REGISTER(NaviItem)
REGISTER(UINavigation)

// --- the list ---

void UINavigation::ScrollToIndex(int, bool) {}
void UINavigation::ScrollToRest(int) {}
void UINavigation::AddFocusToItem(int) {}
// Adds nothing to a queue, so CheckDownloadQueue has nothing to follow up, and the order of the
// two calls does not matter.
void UINavigation::Download(int, bool) {}
void UINavigation::Download2(int) {}
void UINavigation::Download3(int) {}
void UINavigation::CheckDownloadQueue() {}
void UINavigation::ClickTutDownloadRest() {}
void UINavigation::OpenToMapRestIndex(int) {}
void UINavigation::ClosePopup() {}

// Null for any index, so a caller must check before using the card.
NaviItem* UINavigation::GetNaviItemByIndexRest(int) {
	return nullptr;
}

// --- a card ---

void NaviItem::InitData(int, const ItemMapConfigure&) {}
void NaviItem::UpdateLayoutItem() {}
// None of the three Actions is invoked here or in OnClickDownloadRestaurant, so the caller hears
// of neither success nor failure through them.
void NaviItem::OnClickUnlockRestaurant(Action<>, Action<>, Action<>) {}
void NaviItem::OnClickDownloadRestaurant(Action<>, Action<>, Action<>) {}
void NaviItem::OnClickBtnNavi() {}

// False tells the caller that no map was opened.
bool NaviItem::OpenNewestMapOK() {
	return false;
}

// --- downloads ---

void APIItemMapSupport::CheckRestNeedDownload() {}
void APIItemMapSupport::DoDownloadInBG(int) {}
void APIItemMapSupport::DownAvatarRest(int) {}
void APIItemMapSupport::DownBgGameplay(int) {}
void APIItemMapSupport::DownBgMapRest(int) {}
void APIItemMapSupport::DownloadUnlockIconRest(int) {}
// The Image is not touched: it keeps the sprite it had, and a null pointer does no harm. The same
// holds for LoadBgGameplay.
void APIItemMapSupport::LoadBgMap(int, Image*) {}
void APIItemMapSupport::LoadBgGameplay(int, Image*) {}
