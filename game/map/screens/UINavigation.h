#pragma once

#include "game/ui/popups/UIPopWindows.h"

class NaviItem;

// All restaurants on cards: where the player can go, what opens next, what is being downloaded.
// Restaurants are told by their position on the map, from 1. What needs a card does nothing while that isn't on the screen.
class UINavigation : public UIPopWindows {
public:
	// Null while it is closed. Downloads go on without it.
	static UINavigation* Instance() { return instance; }

	float itemScale = 1;     // of all cards, so that a row is as wide as the popup
	int mapIdHightLight = 1; // the restaurant whose card stands out
	void SetHightLightMapId(int mapId) { mapIdHightLight = mapId; }

	// With hightLightItem the map turns to that restaurant when the popup closes.
	void ScrollToIndex(int indexRest, bool hightLightItem);
	void ScrollToRest(int restId);
	// Null when it isn't on the screen.
	NaviItem* GetNaviItemByIndexRest(int indexRest);
	// A lesson points at its card.
	void AddFocusToItem(int indexRest);

	// Unlock the restaurant, or download it first. The second one shows that in a popup of its own, the third one in no way.
	void Download(int indexRest, bool isDownload);
	void Download2(int indexRest);
	void Download3(int indexRest);
	// Goes on with the next one that waits.
	void CheckDownloadQueue();

	// Go to a restaurant, as if its card was tapped: the one that a lesson is about, or any.
	void ClickTutDownloadRest();
	void OpenToMapRestIndex(int indexRest);
	// The map stays where it is.
	void ClosePopup();

private:
	static inline Ref<UINavigation> instance;

	COMPONENT(UINavigation, UIPopWindows)
};
