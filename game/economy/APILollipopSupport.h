#pragma once

#include "engine/core/OfRun.h"
#include "game/economy/TableLollipop.h"

#include <optional>

class Text;

// The rules of the lollipop truck: it gives some, then takes its time until the next ones. Goes by the device's clock.
class APILollipopSupport {
public:
	// Keys of the common store.
	static constexpr const char* KEY_LEVEL_LOLLIPOP = "lvl_lollipop";
	static constexpr const char* KEY_LEVEL_LOLLIPOP_CHECK = "lvl_lollipop_ck"; // 1 once MigrateNewLogic was done
	static constexpr const char* KEY_COUNT_TIME_LOLLIPOP = "time_lollipop";    // when the wait began

	static inline OfRun<std::vector<LollipopConfigure>> ArrayLollipop;
	static inline OfRun<int> MaxLevelLollipop{6};
	// Takes the table's rows.
	static void GetConfigureLollipop(std::vector<LollipopConfigure> rows);

	// The table's row for the truck's level. None without a table: then there is no truck.
	static std::optional<LollipopConfigure> GetRow();

	static int GetLevelLollipop();
	static void SetLevelLollipop(int level);
	static void AddLevelLollipop();
	// There is a larger truck.
	static bool CanUpgrade();
	// Once for each player: gives the truck the level that its upgrades, counted at price_upgrade, buy at upgrade_capacity_cost.
	static void MigrateNewLogic();

	// --- the wait ---
	static bool HasTimeLollipop();
	static std::string GetTimeLollipop();
	static void SetTimeLollipop();
	// The truck is ready at once.
	static void DeleteKeyCountTime();
	// The seconds that are left: below 1 the wait is over, -1 means that there is none.
	static int GetTimeRemainingNextClaim();
	// The same, and forgets a wait that is over.
	static int Tick();
	static void OnCountTimeLollipop(Text* label, int seconds);
	// Plans the reminder for its end.
	static void CheckPushNotification();
};
