#include "game/rounds/LevelMishap.h"

#include <algorithm>

static constexpr LevelMishap mishaps[] = {
	{MODE_GAMEPLAY::NO_BURNT, PREVIOUS_GAMEPLAY_STATE::BURNT, "GamePlay/txt_burn", "GamePlay/BURNT_REASON_2", "guild_no_burnt"},
	{MODE_GAMEPLAY::NO_TRASH, PREVIOUS_GAMEPLAY_STATE::TRASHED, "GamePlay/txt_trash", "GamePlay/TRASH_REASON_2", "guild_no_trash"},
	{MODE_GAMEPLAY::CUSTOMER_NO_LEAVES, PREVIOUS_GAMEPLAY_STATE::CUS_LEAVED, "GamePlay/txt_cus_angry", "GamePlay/CUSTOMER_LEAVES_REASON_2",
		"guild_no_cus_leave"},
};

const LevelMishap* LevelMishap::Find(MODE_GAMEPLAY rule) {
	auto mishap = std::ranges::find(mishaps, rule, &LevelMishap::rule);
	return mishap == std::end(mishaps) ? nullptr : mishap;
}
