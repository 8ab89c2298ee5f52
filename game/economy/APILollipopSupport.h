#pragma once

#include "game/economy/TableLollipop.h"

class Text;

// The rules of the lollipop truck: it gives some, then takes its time until the next ones. Goes by the device's clock.
class APILollipopSupport {
public:
	// Keys of the common store.
	static constexpr const char* KEY_LEVEL_LOLLIPOP = "lvl_lollipop";
	static constexpr const char* KEY_LEVEL_LOLLIPOP_CHECK = "lvl_lollipop_ck"; // 1 once a truck from earlier times got its new level
	static constexpr const char* KEY_COUNT_TIME_LOLLIPOP = "time_lollipop";    // it waits since then

	static inline std::vector<LollipopConfigure> ArrayLollipop;
	static inline int MaxLevelLollipop = 6;
	// Takes the table's rows.
	static void GetConfigureLollipop(std::vector<LollipopConfigure> rows);

	static int GetLevelLollipop();
	static void SetLevelLollipop(int level);
	static void AddLevelLollipop();

	// --- the wait ---
	static bool HasTimeLollipop();
	static std::string GetTimeLollipop();
	static void SetTimeLollipop();
	// The truck is ready at once.
	static void DeleteKeyCountTime();
	// Seconds; -1 when it is ready, and less than 0 as long as nobody has noticed.
	static int GetTimeRemainingNextClaim();
	static void OnCountTimeLollipop(Text* label, int seconds);
	// Plans the reminder for its end.
	static void CheckPushNotification();
};
