#pragma once

#include "game/foundation/OfPlayer.h"
#include "game/seasons/EventPopupData.h"

struct GameRewardItem;
struct ServerGift;

// What the player has done that decides about the server's popups: levels won, and gifts and packs taken. Also says which popups have a
// button on the map.
class EventPopupUtils {
public:
	// --- since the start ---
	static inline OfPlayer<bool> isPlayAnyEndlessLevel; // a level of the weekly event was begun
	static inline OfPlayer<int> countWinLevel; // levels won while the weekly event runs, until one of its own was begun
	static void CountWinLevel();
	static void ResetWinLevel() { countWinLevel = 0; }
	// The popup's pack was taken: the popup doesn't come again.
	static void AddToListBoughtEvent(int id);
	static bool IsBoughtEventId(int id);
	// The popup's gift or pack was taken.
	static void AddToListCacheClickButton(int id);
	static const std::vector<int>& GetListCacheClickButton() { return listCacheClickButtonIds; }

	// --- for good: numbers and keys that the server chooses, noted once a popup's gift or pack was taken ---
	static void CheckAndAddToListBtn(const EventPopupData& data);
	static void AddToListClickBtn(int id);
	static std::vector<int> GetListClickButtonId();
	// Note the popup's set_key_claim or set_key_buy_offer.
	static void SetKeyClaim(const EventPopupData& data);
	static void SetKeyOffer(const EventPopupData& data);
	// Notes what gifts and packs have in common, once the player has one, and takes the popup's button off the map.
	static void NoteTaken(const EventPopupData& data);
	// The gift that the server keeps for that code. NoteTaken comes with it.
	static ServerGift MakeGift(const EventPopupData& data, const std::string& reward_code, const std::vector<GameRewardItem>& rewards);

	// --- windows and buttons ---
	// The path of one of the app's own templates; empty for any other number.
	static std::string GetPopupNameByTemplate(int template_type);
	// The popups with a button on the map: they were shown once, still run, and aren't taken. Also sets EventPopupManager::availableIapEvent.
	static std::vector<EventPopupData> GetListCanShowButton();

private:
	static inline OfPlayer<std::vector<int>> listBoughtEventIds;
	static inline OfPlayer<std::vector<int>> listCacheClickButtonIds;
};
