#include "game/level/LevelGoals.h"

#include "engine/core/EnumNames.h"

#include <algorithm>

// Codes 21 to 32 and 33 to 44 repeat 1 to 8 and 15 to 18 with dishes and likes in place of coins.
static const std::vector<std::vector<MODE_GAMEPLAY>> all = [] {
	using enum MODE_GAMEPLAY;
	return std::vector<std::vector<MODE_GAMEPLAY>>{
		// 1 to 8
		{COIN},
		{TIME, COIN},
		{COIN, CUSTOMER_NO_LEAVES},
		{TIME, COIN, NO_BURNT},
		{TIME, COIN, NO_TRASH},
		{TIME, COIN, CUSTOMER_NO_LEAVES},
		{COIN, NO_TRASH},
		{COIN, NO_BURNT},
		// 9 to 14
		{RUSH_HOUR},
		{TIME, RUSH_HOUR},
		{NO_BURNT, RUSH_HOUR},
		{NO_TRASH, RUSH_HOUR},
		{TIME, NO_BURNT, RUSH_HOUR},
		{TIME, NO_TRASH, RUSH_HOUR},
		// 15 to 20
		{COIN, CUSTOMER_NO_LEAVES, NO_BURNT},
		{COIN, CUSTOMER_NO_LEAVES, NO_TRASH},
		{TIME, COIN, CUSTOMER_NO_LEAVES, NO_TRASH},
		{TIME, COIN, CUSTOMER_NO_LEAVES, NO_BURNT},
		{NO_BURNT, NO_TRASH, RUSH_HOUR},
		{TIME, NO_BURNT, NO_TRASH, RUSH_HOUR},
		// 21 to 32
		{SERVED_FOOD},
		{TIME, SERVED_FOOD},
		{SERVED_FOOD, CUSTOMER_NO_LEAVES},
		{TIME, SERVED_FOOD, NO_BURNT},
		{TIME, SERVED_FOOD, NO_TRASH},
		{TIME, SERVED_FOOD, CUSTOMER_NO_LEAVES},
		{SERVED_FOOD, NO_TRASH},
		{SERVED_FOOD, NO_BURNT},
		{SERVED_FOOD, CUSTOMER_NO_LEAVES, NO_BURNT},
		{SERVED_FOOD, CUSTOMER_NO_LEAVES, NO_TRASH},
		{TIME, SERVED_FOOD, CUSTOMER_NO_LEAVES, NO_TRASH},
		{TIME, SERVED_FOOD, CUSTOMER_NO_LEAVES, NO_BURNT},
		// 33 to 44
		{LIKE},
		{TIME, LIKE},
		{LIKE, CUSTOMER_NO_LEAVES},
		{TIME, LIKE, NO_BURNT},
		{TIME, LIKE, NO_TRASH},
		{TIME, LIKE, CUSTOMER_NO_LEAVES},
		{LIKE, NO_TRASH},
		{LIKE, NO_BURNT},
		{LIKE, CUSTOMER_NO_LEAVES, NO_BURNT},
		{LIKE, CUSTOMER_NO_LEAVES, NO_TRASH},
		{TIME, LIKE, CUSTOMER_NO_LEAVES, NO_TRASH},
		{TIME, LIKE, CUSTOMER_NO_LEAVES, NO_BURNT},
		// 45 to 50: neither burnt nor thrown away. Of dishes and coins there are two codes each.
		{TIME, LIKE, NO_BURNT, NO_TRASH},
		{LIKE, NO_BURNT, NO_TRASH},
		{SERVED_FOOD, NO_BURNT, NO_TRASH},
		{SERVED_FOOD, NO_BURNT, NO_TRASH},
		{COIN, NO_BURNT, NO_TRASH},
		{COIN, NO_BURNT, NO_TRASH},
		// 51 to 66. None has a clock, so some sets come twice.
		{SERVED_CUSTOMERS},
		{SERVED_CUSTOMERS, CUSTOMER_NO_LEAVES},
		{SERVED_CUSTOMERS, NO_BURNT},
		{SERVED_CUSTOMERS, NO_TRASH},
		{SERVED_CUSTOMERS},
		{SERVED_CUSTOMERS, CUSTOMER_NO_LEAVES},
		{SERVED_CUSTOMERS, NO_BURNT},
		{SERVED_CUSTOMERS, NO_TRASH},
		{SERVED_CUSTOMERS, CUSTOMER_NO_LEAVES, NO_BURNT},
		{SERVED_CUSTOMERS, CUSTOMER_NO_LEAVES, NO_TRASH},
		{SERVED_CUSTOMERS, NO_BURNT, NO_TRASH},
		{SERVED_CUSTOMERS, CUSTOMER_NO_LEAVES, NO_BURNT, NO_TRASH},
		{SERVED_CUSTOMERS, CUSTOMER_NO_LEAVES, NO_BURNT},
		{SERVED_CUSTOMERS, CUSTOMER_NO_LEAVES, NO_TRASH},
		{SERVED_CUSTOMERS, NO_BURNT, NO_TRASH},
		{SERVED_CUSTOMERS, CUSTOMER_NO_LEAVES, NO_BURNT, NO_TRASH},
	};
}();

const std::vector<std::vector<MODE_GAMEPLAY>>& LevelGoals::GetAll() {
	return all;
}

bool LevelGoals::Has(int code, MODE_GAMEPLAY mode) {
	if (code < 1 || code > int(all.size())) {
		return false;
	}
	const std::vector<MODE_GAMEPLAY>& modes = all[code - 1];
	return std::find(modes.begin(), modes.end(), mode) != modes.end();
}

bool LevelGoals::HasAny(const std::vector<std::string>& names, const std::function<bool(MODE_GAMEPLAY)>& has) {
	return std::ranges::any_of(names, [&has](const std::string& name) {
		MODE_GAMEPLAY mode;
		return ReadName(name, mode) && has(mode);
	});
}
