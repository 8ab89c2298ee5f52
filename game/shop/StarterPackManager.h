#pragma once

// When starter packs are offered.
class StarterPackManager {
public:
	// The restaurant's pack starts over: its time and its count of lost levels.
	static void ResetStarterPack(int resId);
	static void IncreaseLevelFailCount(int restaurant);
	static void IncreaseLevelPlayedCount(int restaurant);
	static void SetLastRestaurantPlayed(int restaurant);
	// Levels lost in a row.
	static void CountFail();
	static void ResetCountFail();
};
