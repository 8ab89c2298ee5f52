#pragma once

#include "game/economy/screens/GameRewardController.h"
#include "game/ui/effects/RouteSetup.h"

#include <optional>

// Boxes that hand out rewards above everything else on the screen, and how rewards are written.
//
//	UIUtils::CreateGiftBox({.gameRewards = rewards, .onClaimCb = {this, &UIDailyBonus::OnClaimed}});
//
// Without a route the box jumps out of the middle of the screen. Null when there is nothing to show it on; the player has the
// rewards all the same.
namespace UIUtils {
	GameRewardController* CreateGiftBox(GameRewardSetup setup, GiftBoxType giftBoxType = GiftBoxType::Type1, const std::optional<Nim::Tools::RouteSetup>& routeSetup = {});
	GameRewardController* CreateChest(GameRewardSetup setup, ChestType chestType = ChestType::Normal, const std::optional<Nim::Tools::RouteSetup>& routeSetup = {});
	// For packs: grants the rewards before anything else, and shows no stars.
	GameRewardController* CreateGiftBoxIAP(GameRewardSetup setup, GiftBoxType giftBoxType = GiftBoxType::Type1,
		const std::optional<Nim::Tools::RouteSetup>& routeSetup = {});
	// A box that waits until PlayGiftBox, and grants its rewards only then. Only one can wait.
	GameRewardController* CreateGiftBoxNoneActive(GameRewardSetup setup, GiftBoxType giftBoxType = GiftBoxType::Type1,
		const std::optional<Nim::Tools::RouteSetup>& routeSetup = {});
	void PlayGiftBox();

	void ClearAllGiftBox();
	bool AnyGiftBoxActive();
	// A box calls this when it closes.
	void RemoveGiftBox(GameRewardController* component);

	// "x", or nothing for coins, gems and hearts.
	std::string GetPrefixTextItem(REWARD_TYPE type);
	// "x3", "250", "1h"
	std::string GetFormatRewardText(const GameRewardItem& gw);
}
