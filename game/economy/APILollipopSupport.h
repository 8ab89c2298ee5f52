#pragma once

#include "game/economy/TableLollipop.h"

#include <optional>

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

	// Of the truck's present level; none without a table: then there is no truck.
	static std::optional<LollipopConfigure> GetRow();

	static int GetLevelLollipop();
	static void SetLevelLollipop(int level);
	static void AddLevelLollipop();
	// Once, for trucks from times when levels had other prices: they get the level that the gems spent on them buy now.
	static void MigrateNewLogic();

	// --- the wait ---
	static bool HasTimeLollipop();
	static std::string GetTimeLollipop();
	static void SetTimeLollipop();
	// The truck is ready at once.
	static void DeleteKeyCountTime();
	// Seconds; -1 when it is ready, and 0 or less as long as nobody has noticed.
	static int GetTimeRemainingNextClaim();
	// The same. When the wait is over, the truck is ready from now on.
	static int Tick();
	static void OnCountTimeLollipop(Text* label, int seconds);
	// Plans the reminder for its end.
	static void CheckPushNotification();
};
