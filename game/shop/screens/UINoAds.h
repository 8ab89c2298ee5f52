#pragma once

#include "engine/values/DateTime.h"
#include "game/foundation/OfPlayer.h"
#include "game/shop/screens/OfferPopup.h"

// The offer to play without advertisements, alone or with a pack. It runs for two hours from when it first opens, and again
// with a new restaurant.
class UINoAds : public OfferPopup {
public:
	static inline OfPlayer<bool> isShowInNewRest; // it comes because of a new restaurant: its time starts over

	// --- when it is offered (UINoAds.Rules.cpp) ---
	// There are advertisements, and the player has seen one.
	static bool CanShowUINoAds();
	// The same, and its time isn't over: then the map may open it, once MapController::autoOpenANoads says that it is due.
	static bool CanAutoPopup();
	// What is left of its time; nothing before it started.
	static TimeSpan GetTimeSpan();
	static int GetSecondsLeft() { return int(GetTimeSpan().TotalSeconds()); }
	// It has opened.
	static void StartTime();

	// Comes once it is open.
	void Init(POPUP_SHOW_TYPE type);
	// The map's chain of popups begins anew. A tap beside the offer only continues it.
	void OnClickBtnClose() override;
	void OnClickBtnOutSide() override { Base::OnClickBtnClose(); }

protected:
	void OnStart() override;

private:
	void ClickBuyPack1(); // no advertisements
	void ClickBuyPack5(); // and what else is in the pack
	void Take(PackSetup pack, Button* button);

	GameRewards currentRewards;
	Ref<Button> btnBuyPack1;
	Ref<Button> btnBuyPack5;

	COMPONENT(UINoAds, OfferPopup, btnBuyPack1, btnBuyPack5)
};
