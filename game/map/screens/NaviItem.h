#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

struct ItemMapConfigure;

// A restaurant's card in the list of restaurants. It only shows a download: that goes on when the card is gone.
class NaviItem : public Component {
public:
	int idRest = 0;
	int indexRest = 0; // its position on the map, from 1

	void InitData(int index, const ItemMapConfigure& itemData);
	// Shows anew whether it is chosen, open or locked.
	void UpdateLayoutItem();

	// Opens the restaurant for the keys of the one before it, and downloads it first if that is needed.
	void OnClickUnlockRestaurant(Action<> onDownloading = {}, Action<> onComplete = {}, Action<> onError = {});
	// Or lets it wait until others have arrived.
	void OnClickDownloadRestaurant(Action<> onDownloading = {}, Action<> onComplete = {}, Action<> onError = {});
	// Goes there.
	void OnClickBtnNavi();
	// Turns the map to it; false when it can't be played.
	bool OpenNewestMapOK();

	COMPONENT(NaviItem, Component)
};
