#pragma once

#include "game/foundation/OfPlayer.h"
#include "game/seasons/EventPopupData.h"

struct GameRewardItem;
struct ServerGift;

// What else decides about the server's popups: the levels won, the packs taken and the buttons tapped. Also says which of them
// have a button on the map.
class EventPopupUtils {
public:
	// --- since the start ---
	static inline OfPlayer<bool> isPlayAnyEndlessLevel; // a level of the weekly event was begun
	static inline OfPlayer<int> countWinLevel; // levels won while the weekly event runs
	static void CountWinLevel();
	static void ResetWinLevel() { countWinLevel = 0; }
	// The pack was taken.
	static void AddToListBoughtEvent(int id);
	static bool IsBoughtEventId(int id);
	// The popup has given what it had.
	static void AddToListCacheClickButton(int id);
	static const std::vector<int>& GetListCacheClickButton() { return listCacheClickButtonIds; }

	// --- for good: ids that the server chooses, noted once a popup has given what it had ---
	static void CheckAndAddToListBtn(const EventPopupData& data);
	static void AddToListClickBtn(int id);
	static std::vector<int> GetListClickButtonId();
	// The keys that the popup has for that.
	static void SetKeyClaim(const EventPopupData& data);
	static void SetKeyOffer(const EventPopupData& data);
	// The gift that the server keeps for that code. With it come the popup's marks.
	static ServerGift MakeGift(const EventPopupData& data, const std::string& reward_code, const std::vector<GameRewardItem>& rewards);

	// --- windows and buttons ---
	// The path of one of the app's own templates; empty for any other number.
	static std::string GetPopupNameByTemplate(int template_type);
	// Those with a button on the map: seen, still running, and not taken. One of them may become the offer for who lacks gems.
	static std::vector<EventPopupData> GetListCanShowButton();

private:
	static inline OfPlayer<std::vector<int>> listBoughtEventIds;
	static inline OfPlayer<std::vector<int>> listCacheClickButtonIds;
};
