#pragma once

#include "engine/core/Action.h"
#include "game/ui/ways/StoreArgs.h"

#include <vector>

// An offer that runs, and what opens it.
struct RunningOffer {
	int secondsLeft;
	Action<> open;
};

// The ways into the shop.
namespace UIUtils {
	// Opens the shop at that tab, and calls back when it closes. A shop that is open already turns to the tab, and the call comes at
	// once. The shop is the same for every mapId.
	void OpenStoreTab(int mapId = -1, STORE_TYPE tab = STORE_TYPE::BUNDLE, Action<> onCloseCb = {}, bool showAll = false);
	// A quick way to gems when some are missing. It is the same for every gemNeed and mapId, and never calls back.
	void OpenSmallIAP(int gemNeed, int mapId = -1, Action<> onHideCallBack = {});

	// --- nothing calls these yet ---
	// The starter pack of the newest restaurant, or else the shop.
	void CheckNewestMapPack(int mapId);
	// Adds the pack for players in their first restaurant, if it runs, to the offers from which the caller chooses one. Closing the
	// pack leads to the shop.
	void CheckStarterPackV2(std::vector<RunningOffer>& offers, int mapId);
	// Tells that there isn't enough money. "OK" leads to the shop, unless there is a callback.
	void VisitShopNotice(Action<> callBack = {}, bool needCoin = false);
}
