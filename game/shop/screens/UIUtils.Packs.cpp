#include "game/economy/UIUtils.Packs.h"

#include "engine/core/Node.h"
#include "game/ads/IronSourceController.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/Deeds.h"
#include "game/data/GameUtils.Rules.h"
#include "game/economy/EventPopupListener.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/services/EmailGiftCodeManager.h"
#include "game/shop/screens/PurchaseUnicornController.h"
#include "game/shop/screens/UIBuyFeedBack.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"

#include <algorithm>

bool UIUtils::HasContent(const std::vector<GameRewardItem>& rewards) {
	return std::ranges::any_of(rewards, [](const GameRewardItem& line) { return line.quantity > 0; });
}

static void Report(IN_APP_EVENT event, const AnalyticDatas& report) {
	if (!report.empty()) {
		GameAnalyticManager::TrackEvent(std::string(NameOf(event)), report);
	}
}

static AnalyticDatas GetSuccessReport(const PackSetup& pack) {
	AnalyticDatas report = pack.report;
	if (!report.empty()) {
		report["buy_result"] = std::string(NameOf(IN_APP_BUY_RESULT::BUY_SUCCESSED));
	}
	return report;
}

static void CountPurchase() {
	DataCurrency* wallet = DataManager::GetDataCurrency();
	wallet->SetBuyInAppCount(wallet->GetBuyInAppCount() + 1);
	Deeds::TookPack();
}

// The rewards come out of the button.
static void OpenBox(const PackSetup& pack, Node* button) {
	Vector3 start = button->GetPosition();
	auto create = pack.isGift ? UIUtils::CreateGiftBox : UIUtils::CreateGiftBoxIAP;
	create(
		{
			.gameRewards = pack.rewards,
			.onClaimCb = pack.onClaimed,
			.analyticDatas = pack.analyticDatas,
			.currencyChangeType = pack.currencyChangeType,
			.topbarRestId = pack.topbarRestId,
		},
		GiftBoxType::Type1, Nim::Tools::RouteSetup::From(start, 0.5f));
}

bool UIUtils::TakePack(PackSetup pack, Node* button) {
	if (pack.isOnline && !GameUtils::HasInternet()) {
		NoInternetNotice();
		return false;
	}
	if (!pack.isWithoutBox && !HasContent(pack.rewards.config)) {
		return false;
	}
	if (IronSourceController* ads = IronSourceController::Instance()) {
		ads->GoToIAP = true; // no advertisement when the player next comes back to the game
	}
	const AnalyticDatas success = GetSuccessReport(pack);
	Report(IN_APP_EVENT::IAP_CLICK_BUY, pack.isReportedOnce ? success : pack.report);
	if (pack.isPurchase) {
		CountPurchase();
	}
	pack.onTaken();
	if (pack.isWithoutBox) {
		pack.onClaimed();
	} else {
		OpenBox(pack, button);
	}
	if (!pack.isReportedOnce) {
		Report(IN_APP_EVENT::IAP_BUY_RESULT_SUCCESS, success);
	}
	EventPopupListener::RaiseOnBuyInAppEvent();
	return true;
}

bool UIUtils::AskWhyBought(Action<> next) {
	if (!UIBuyFeedBack::NeedOpenBuyFeedBack()) {
		return false;
	}
	PopupManager::OpenPopupWindows(UIConstants::UIBuyFeedBack, {.onHideCallBack = PurchaseUnicornController::CheckShowUnicornPopup(std::move(next))});
	return true;
}

bool UIUtils::AskBuyer(Action<> next) {
	if (AskWhyBought(next)) {
		return true;
	}
	if (EmailGiftCodeManager::CanAutoPopupEmail()) {
		EmailGiftCodeManager::OpenPopupEmail(std::move(next));
		return true;
	}
	return false;
}
