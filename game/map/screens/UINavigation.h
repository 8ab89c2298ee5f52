#pragma once

#include "game/ui/popups/UIPopWindows.h"

class ListRow;
class ListView;
class NaviItem;
enum class NetStatus;

// All restaurants on cards: where the player can go, what opens next, what is being downloaded.
// Restaurants are told by their position on the map, from 1. Operations on a card do nothing while it isn't on the screen.
class UINavigation : public UIPopWindows {
public:
	// Null while it is closed. Downloads go on without it.
	static UINavigation* Instance() { return instance; }
	// Opens it at that restaurant. onShown comes when the cards can be used:
	//
	//	UINavigation::OpenAt(position, [position](UINavigation* list) { list->Download3(position); }, next);
	static void OpenAt(int indexRest, Action<UINavigation*> onShown = {}, Action<> onHide = {}, bool hightLightItem = false);
	// The same for a lesson, which points at the restaurant's card.
	static void OpenForLesson(int indexRest, Action<UINavigation*> onShown = {});
	// Opens it for a restaurant that can't be played yet, and presses the button on its card.
	static void OpenToFetch(int restId, Action<> onHide = {});

	float itemScale = 1;     // of all cards, so that a row is as wide as the popup
	int mapIdHightLight = 1; // the restaurant whose card stands out

	// With hightLightItem the map turns to that restaurant when the popup closes.
	void ScrollToIndex(int indexRest, bool hightLightItem);
	void ScrollToRest(int restId);
	// Null when it isn't on the screen.
	NaviItem* GetNaviItemByIndexRest(int indexRest);
	// For a lesson that points at the restaurant's card.
	void AddFocusToItem(int indexRest);
	// Call this after anything that the cards show has changed.
	void UpdateCards();

	// Testers choose a restaurant to be fetched as soon as the list shows: its id, once. 0: none.
	static inline int (*takeAskedRestaurant)() = [] { return 0; };

	// A tap on the card's button: it unlocks the restaurant, or downloads it first. After Download2 and Download3 the map turns to it when
	// the list closes. Download2 also shows the download in a popup.
	void Download(int indexRest, bool isDownload = true);
	void Download2(int indexRest);
	void Download3(int indexRest);
	// Downloads the next restaurant that waits for it.
	void CheckDownloadQueue();

	// Ends ShowTouchBlock.
	void HideTouchBlock() { touchBlock->SetActive(false); }

	// Goes to the restaurant that a lesson is about, as if its card was tapped.
	void ClickTutDownloadRest();
	// The same for any restaurant.
	void OpenToMapRestIndex(int indexRest);
	// Closes the list, and the map stays where it is.
	void ClosePopup();

	void OnShow() override;
	void OnClickBtnClose() override;

protected:
	void OnEnable() override;
	void OnDisable() override;
	void OnStart() override;

private:
	void CaculateRowAndItemScale();
	ListRow* OnGetItemByIndex(ListView* listView, int rowIndex);
	void OnNetworkChanged(NetStatus status);
	void AutoDownloadRes(int restId);
	void KeepForTutorial(int indexRest);
	void ShowDownloadingPopup();
	void HideDownloadingPopup();
	void OnArrived(int restId);

	static inline Ref<UINavigation> instance;
	Ref<ListView> scrollNavi;
	Ref<Node> touchBlock;
	int itemCountPerRow = 5;
	float manyRowsHeight = 940; // of the panel, once the cards need more than one row

	int restToGo = -1;      // where the map turns when it closes; -1: nowhere
	int indexTutorial = -1; // the restaurant that a lesson is about
	bool showDownloadingPopup = false;

	COMPONENT(UINavigation, UIPopWindows, scrollNavi, touchBlock, itemCountPerRow, manyRowsHeight)

	// --- nothing calls these yet ---
public:
	void SetHightLightMapId(int mapId) { mapIdHightLight = mapId; }
	// Until HideTouchBlock nothing on the popup can be touched.
	void ShowTouchBlock() { touchBlock->SetActive(true); }
};
