#include "game/economy/UIUtils.Rewards.h"

#include "engine/core/Node.h"
#include "game/economy/GameUtils.Rewards.h"
#include "game/economy/UITopbarManager.h"
#include "game/ui/effects/RouteController.h"
#include "game/ui/popups/Arrivals.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIUtils.h"

#include <algorithm>

using Nim::Tools::RouteSetup;

// Made here and not yet closed.
static std::vector<Ref<GameRewardController>> gameRewardControllers;

// What CreateGiftBoxNoneActive keeps for PlayGiftBox.
static struct {
	Ref<GameRewardController> gameRewardController;
	GameRewardSetup setup;
	GiftBoxType giftBoxType = GiftBoxType::Type1;
	std::optional<RouteSetup> routeSetup;
} waitingBox;

// Makes a box, and gives the top bar its look. Null when there is nothing to show it on.
static GameRewardController* MakeBox(GameRewardSetup& setup, bool updateCoinGem) {
	static const std::string path = "Prefabs/UI/Common/UIGameReward";
	Node* node = PopupManager::LoadInResources(path);
	if (!node) {
		return nullptr;
	}
	Arrivals::NoteOpened(path);
	if (!setup.topLayerOrder) {
		setup.orderInLayer = PopupManager::IncreasePopupOrder(1);
	}
	auto* box = node->Get<GameRewardController>();
	gameRewardControllers.push_back(box);
	box->ShowTopBar(setup.topbarRestId, updateCoinGem); // above what darkens the screen
	return box;
}

// Sets the way of the next box. Without a route it is the usual one, not that of the last box.
static void TakeRoute(const std::optional<RouteSetup>& routeSetup) {
	if (RouteController* routes = RouteController::Instance()) {
		routes->routeGameRewardSetup = routeSetup.value_or(RouteSetup());
	}
}

// Gives the player the rewards, also where no box can show them.
static void Grant(const GameRewardSetup& setup) {
	if (setup.addImmediately) {
		GameUtils::SaveGameRewards(setup.gameRewards, setup.updateImmediately, setup.analyticDatas, setup.currencyChangeType);
	}
}

// look: a gift box's or a chest's.
static GameRewardController* Open(GameRewardSetup& setup, auto look, const std::optional<RouteSetup>& routeSetup) {
	GameRewardController* box = MakeBox(setup, true); // first: the top bar shows what the player has without the rewards
	Grant(setup);
	if (box) {
		TakeRoute(routeSetup);
		box->OnStartEffect(setup, look);
	}
	return box;
}

GameRewardController* UIUtils::CreateGiftBox(GameRewardSetup setup, GiftBoxType giftBoxType, const std::optional<RouteSetup>& routeSetup) {
	return Open(setup, giftBoxType, routeSetup);
}

GameRewardController* UIUtils::CreateChest(GameRewardSetup setup, ChestType chestType, const std::optional<RouteSetup>& routeSetup) {
	return Open(setup, chestType, routeSetup);
}

GameRewardController* UIUtils::CreateGiftBoxIAP(GameRewardSetup setup, GiftBoxType giftBoxType, const std::optional<RouteSetup>& routeSetup) {
	// The pack is marked as taken already: nothing that can go wrong with the box may come before this.
	Grant(setup);
	GameRewardController* box = MakeBox(setup, false);
	if (box) {
		TakeRoute(routeSetup);
		box->OnStartEffectIAP(setup, giftBoxType);
	}
	return box;
}

GameRewardController* UIUtils::CreateGiftBoxNoneActive(GameRewardSetup setup, GiftBoxType giftBoxType, const std::optional<RouteSetup>& routeSetup) {
	GameRewardController* box = MakeBox(setup, false); // the player may have the rewards already
	if (!box) {
		Grant(setup);
		return nullptr;
	}
	box->node->SetActive(false);
	UITopbarManager::HideTopbarMap();
	waitingBox = {box, std::move(setup), giftBoxType, routeSetup};
	return box;
}

void UIUtils::PlayGiftBox() {
	auto next = std::exchange(waitingBox, {});
	if (next.gameRewardController) {
		Grant(next.setup);
		TakeRoute(next.routeSetup);
		next.gameRewardController->OnStartEffectNoneActive(next.setup, next.giftBoxType);
	}
}

void UIUtils::ClearAllGiftBox() {
	for (const Ref<GameRewardController>& box : std::exchange(gameRewardControllers, {})) {
		if (box) {
			box->Dispose();
		}
	}
}

bool UIUtils::AnyGiftBoxActive() {
	return std::ranges::any_of(gameRewardControllers, &AnyRef::IsAlive);
}

void UIUtils::RemoveGiftBox(GameRewardController* component) {
	std::erase_if(gameRewardControllers, [component](const Ref<GameRewardController>& box) { return !box || box == component; });
}

std::string UIUtils::GetPrefixTextItem(REWARD_TYPE type) {
	return type == REWARD_TYPE::COIN || type == REWARD_TYPE::GEM || type == REWARD_TYPE::HEART ? "" : "x";
}

std::string UIUtils::GetFormatRewardText(const GameRewardItem& gw) {
	return gw.type == REWARD_TYPE::HEART ? gw.GetQuantityText() : GetPrefixTextItem(gw.type) + std::to_string(gw.quantity);
}
