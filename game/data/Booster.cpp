#include "game/data/Booster.h"

#include "game/data/BOOST_TYPE.h"

#include <algorithm>

using Reward = REWARD_TYPE;

static constexpr Booster boosters[] = {
	{BOOST_TYPE::MONEY_MAKER, Reward::MONEY_MAKER, Reward::MONEY_MAKER_UNLIMIT, "mmb", "mmb_u", 1, "money_maker_booster", "money_maker_unlimit", true, "double_coin"},
	{BOOST_TYPE::TEFLON, Reward::TELFON, Reward::TELFON_UNLIMIT, "tlb", "tlb_u", 1, "teflon_booster", "teflon_unlimit", true, "teflon"},
	{BOOST_TYPE::FLASH_FRY, Reward::FLASH_FRY, Reward::FLASH_FRY_UNLIMIT, "ffb", "ffb_u", 4, "flash_fry_booster", "flash_fry_unlimit", true, "flash_fry"},
	{BOOST_TYPE::LOLLIPOP, Reward::LOLLIPOP, Reward::NONE, "llb", "", 0, "lollipop_booster", "", true, "lollipop"},
	{BOOST_TYPE::HAPPY_HOUR, Reward::HAPPY_HOUR, Reward::NONE, "hhb", "", 3, "happy_hour_booster", "", true, "happy_hour"},
	{BOOST_TYPE::GROCERIES, Reward::GROCERIES, Reward::NONE, "grb", "", 3, "groceries_booster", "", true, "groceries"},
	{BOOST_TYPE::NMT, Reward::NMT, Reward::NONE, "nmtb", "", 0, "iconTime", "", true, ""},
	{BOOST_TYPE::NMC, Reward::NMC, Reward::NONE, "nmcb", "", 0, "iconCus", "", true, ""},
	{BOOST_TYPE::COMBO, Reward::COMBO, Reward::COMBO_UNLIMIT, "combo", "combo_u", 4, "combo_booster", "combo_unlimit", false, "combo"},
	{BOOST_TYPE::HAPPY_HAND, Reward::HAPPY_HAND, Reward::HELPING_HAND_UNLIMIT, "hphb", "hphb_u", 4, "happy_hand_booster", "happy_hand_unlimit", false, "happy_hand"},
	{BOOST_TYPE::NSC, Reward::NSC, Reward::NONE, "nscb", "", 0, "iconSecond", "", false, ""},
};

static constexpr bool HasRowForEach() {
	if (std::size(boosters) != size_t(BOOST_TYPE::BOOST_TYPE_COUNT)) {
		return false;
	}
	for (size_t i = 0; i < std::size(boosters); i++) {
		if (boosters[i].type != BOOST_TYPE(i)) {
			return false;
		}
	}
	return true;
}
static_assert(HasRowForEach(), "Each BOOST_TYPE needs a row here, in the same order");

std::span<const Booster> Booster::GetAll() {
	return boosters;
}

const Booster* Booster::Find(BOOST_TYPE type) {
	return type >= BOOST_TYPE() && type < BOOST_TYPE::BOOST_TYPE_COUNT ? &boosters[int(type)] : nullptr;
}

const Booster* Booster::Find(REWARD_TYPE reward) {
	auto booster = std::ranges::find_if(boosters, [reward](const Booster& one) { return reward == one.reward || (one.CanBeFree() && reward == one.freeTime); });
	return booster == std::end(boosters) ? nullptr : booster;
}
