#include "engine/values/Clock.h"
#include "game/ads/WatchAdManager.h"
#include "game/contests/EventControler.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableStoreCommon.h"
#include "game/economy/APILollipopSupport.h"
#include "game/economy/HeartController.h"
#include "game/quests/DailyBonusManager.h"
#include "game/quests/HappinessManager.h"
#include "game/services/DeviceNotification.h"
#include "game/shop/GemPackManager.h"
#include "game/shop/SpecialOfferManagerV2.h"
#include "game/shop/StarterPackManager.h"
#include "game/start/GameManager.h"
#include "game/tour/WorldTourManager.h"
#include "game/ui/texts/I18nExtension.h"
#include "game/upgrades/UpgradeManager.h"

// Three, each so many seconds before the piggy bank's time is over. An empty one isn't asked for more: it would choose its row, and
// the cloud save would hear of that only after the next start.
static void RemindOfPiggyBank() {
	auto shop = GameConfigManager::Get<TableStoreCommon>();
	if (!shop || GemPackManager::GetGemPackAmount() == 0 || !GemPackManager::CanBuy() || !GemPackManager::IsCountDown()) {
		return;
	}
	double left = (GemPackManager::GetGemPackTimer() - Clock::Now()).TotalSeconds();
	int number = 0;
	for (int lead : {shop->gemPackPushNoti1, shop->gemPackPushNoti2, shop->gemPackPushNoti3}) {
		number++;
		if (left > lead) {
			std::string text = I18nExtension::GetTextI18n("piggy_bank_nofication_" + std::to_string(number)); // spelled so
			DeviceNotification::SendNotification(left - lead, text, 999 + number);
		}
	}
}

// Features with something to tell while the game is closed plan it here.
static constexpr void (*planners[])() = {
	RemindOfPiggyBank,
	DailyBonusManager::CheckPushNotification,
	HeartController::CheckRegainHeartNotification,
	HeartController::CheckInfinityHeartNoti,
	StarterPackManager::CheckPushNotification,
	StarterPackManager::CheckPushStarterPackV2,
	WatchAdManager::CheckPushNoti,
	SpecialOfferManagerV2::CheckPushNotification,
	EventControler::CheckPushNoti,
	WorldTourManager::CheckPushNoti,
	UpgradeManager::CheckPushNoti,
	APILollipopSupport::CheckPushNotification,
	[] { HappinessManager::Instance()->CheckPushNotification(); },
};

void GameManager::ScheduleNotification() {
	DeviceNotification::CancelAll();
	GameConfigManager* configs = GameConfigManager::Instance();
	if (!configs || !configs->readConfig) {
		return;
	}
	// One that fails ends the rest.
	Guard("the reminders", [] {
		for (auto plan : planners) {
			plan();
		}
	});
}
