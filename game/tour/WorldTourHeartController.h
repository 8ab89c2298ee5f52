#pragma once

#include "engine/core/Action.h"

#include <string>

class Text;

// The hearts that levels of the world tour cost; HeartController has those of the map. Both go by the device's clock. Hearts that
// have come back meanwhile are added by Refill alone: call it before showing them, or starting a level.
class WorldTourHeartController {
public:
	// The keys of moments in DataWorldTourProgress. They are texts; an empty one stands for no moment.
	static constexpr const char* KeyTimeHeart = "time_heart";       // when the wait for the next heart began
	static constexpr const char* KeyTimeInfinity = "time_infinity"; // when unlimited hearts end

	static int MaxHeart();
	static int GetCurrentHeart();
	static bool CheckMaxHeart();
	// Calls ifTrue when the player has a heart for a level, otherwise ifFalse.
	static void IsHasHeartOrInfinityHeart(Action<> ifTrue, Action<> ifFalse = {});
	// Adds hearts, up to MaxHeart.
	static void AddHeart(int numheart);
	// Takes a heart for a lost or abandoned level, unless they are unlimited.
	static void SubHeart();

	// --- the next heart ---
	static int GetRefillInterval(); // seconds until a heart is back
	// Adds the hearts that have come back meanwhile.
	static void Refill();
	// Seconds until the next heart; 0 when the player waits for none.
	static int GetTimeRemainHeart();
	// Begins the wait for the next heart, unless it has begun already.
	static void SetTimeHeart();
	static bool CheckHasTimeHeart();
	static std::string GetTimeHeart();
	static void DeleteKeyCountTime();
	// "00:29:59"
	static void OnCountTimeHeart(Ref<Text> label, int timeSeconds);

	// --- unlimited hearts ---
	static bool CheckHasTimeInfinity();
	static int GetTotalTimeRemainInfinity(); // seconds
	// The first adds to the time, up to the limit of the settings; the second replaces it.
	static void AddTimeSecondsInfinity(int secondsTime);
	static void SetTimeInfinity(int numSecond);
	static void DeleteKeyCountInfinity();

	// --- nothing calls these yet ---
	// Sets the hearts, up to MaxHeart.
	static void SetNumHeart(int numHeart);

	// The key of the moment at which the player last got the free time of a day.
	static constexpr const char* KeyAddInfinityHeartDaily = "key_add_infinity";
	// Seconds left of today's free time; 0 before it begins, less when it is over.
	static int CheckHasTimeInfinityDaily();
	// The player got it within the last day.
	static bool CheckAddHeartInfinityDaily();
	// Gives today's free time to a player who hasn't got it yet, and returns its seconds that are left.
	static int GetTimeRemainInfinityDaily();
};
