#include "game/ads/screens/WatchAdController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/ads/IronSourceController.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/economy/UITopbarManager.h"
#include "game/ui/screens/TipText.h"

REGISTER(WatchAdController)

void WatchAdController::OnStart() {
	Base::OnStart();
	btnWatch->onClick.Add(this, &WatchAdController::OnClickBtnWatch);
}

void WatchAdController::OnShow() {
	Base::OnShow();
	List<GameRewardItem> rewards = GetPayment().rewards;
	txtNumber->SetText(rewards.empty() ? "" : rewards[0].GetQuantityText());
	UITopbarManager::ShowTopBarGem();
}

void WatchAdController::OnClickBtnWatch() {
	Action<bool> canShow(this, [this](bool isThere) {
		if (!isThere) {
			TipText::Create(btnWatch->node, TipDirection::Up, "no_ads_available_msg");
		}
	});
	IronSourceController::Instance()->ShowRewardedVideo2(WatchAdManager::AD_PLACE, {this, &WatchAdController::OnVideoFinished}, canShow);
}

void WatchAdController::OnVideoFinished(bool isWatched) {
	if (isWatched) {
		WatchAdPayment payment = GetPayment();
		payment.from = objRoute->GetPosition();
		WatchAdManager::Pay(std::move(payment));
	}
}

WatchAdPayment WatchAdController::GetPayment() {
	return {.rewards = GameConfigManager::GetGlobal().watch_ad_reward, .event = "WATCHAD_MAP", .onClaimed = {this, &WatchAdController::CloseWhenOver}};
}

void WatchAdController::CloseWhenOver() {
	if (!WatchAdManager::CanWatchAd()) {
		OnClickBtnClose();
	}
}
