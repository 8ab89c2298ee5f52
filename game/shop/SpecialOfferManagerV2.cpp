#include "game/shop/SpecialOfferManagerV2.h"

#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/economy/UIUtils.Packs.h"
#include "game/foundation/OfPlayer.h"
#include "game/services/DeviceNotification.h"
#include "game/shop/OfferTimes.h"
#include "game/shop/POPUP_SHOW_TYPE.h"
#include "game/shop/TableSpecialOfferV2.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/texts/I18nExtension.h"

static constexpr const char* BUY_V2 = "spo_b";
static constexpr const char* TIME_V2 = "spo_t"; // its start
static constexpr const char* KEY_AUTO_POP = "spo_atp"; // it has opened by itself
static constexpr const char* KEY_LAST_ACTIVE_TIME = "spo_lt";

static OfPlayer<std::optional<int>> secondsAway; // before this run of the game, 0 if unknown; nothing until it was read

// The offer is there from that point on, for players who never bought anything.
static bool IsOfferedV2(std::optional<LevelConfigure> TableSpecialOfferV2::* unlockPoint) {
	auto table = GameConfigManager::Get<TableSpecialOfferV2>();
	return table && (*table).*unlockPoint && GameUtils::IsFeatureUnlocked(*((*table).*unlockPoint)) && UIUtils::HasContent(table->rewards)
		&& DataManager::GetCommon().GetInt(BUY_V2) != 1 && !GameUtils::IsPurchasePlayer();
}

bool SpecialOfferManagerV2::CanShowBtn(int& timeRemain) {
	timeRemain = 0;
	if (!IsOfferedV2(&TableSpecialOfferV2::unlock_btn_at)) {
		return false;
	}
	if (DataManager::GetCommon().GetString(TIME_V2).empty()) {
		OfferTimes::Set(DataManager::GetCommon(), TIME_V2);
	}
	timeRemain = GetTimeRemaining();
	return timeRemain > 0;
}

int SpecialOfferManagerV2::GetTimeRemaining() {
	auto table = GameConfigManager::Get<TableSpecialOfferV2>();
	auto start = OfferTimes::Get(DataManager::GetCommon(), TIME_V2, 0);
	return table && start ? OfferTimes::GetSecondsUntil(*start, table->count_down) : 0;
}

static bool WasAwayLong() {
	SpecialOfferManagerV2::ParseLastTimeActive();
	return *secondsAway > 0 && *secondsAway >= GameConfigManager::Get<TableSpecialOfferV2>()->auto_popup_interval;
}

static void OpenOffer(Action<> nextAction) {
	bool isRunning = IsOfferedV2(&TableSpecialOfferV2::unlock_at) && SpecialOfferManagerV2::GetTimeRemaining() > 0;
	if (!isRunning || (DataManager::GetCommon().GetInt(KEY_AUTO_POP) == 1 && !WasAwayLong())) {
		nextAction();
		return;
	}
	DataManager::GetCommon().SetInt(KEY_AUTO_POP, 1);
	secondsAway = 0;
	PopupManager::OpenPopupWindows(UIConstants::UISpecialOfferV2, {.args = POPUP_SHOW_TYPE::AUTO_POP, .onHideCallBack = std::move(nextAction)});
}

Action<> SpecialOfferManagerV2::CanAutoPopup(Action<> nextAction) {
	return [nextAction] { OpenOffer(nextAction); };
}

void SpecialOfferManagerV2::OnBuy() {
	DataManager::GetCommon().SetInt(BUY_V2, 1);
}

// --- how long the player was away ---

// Reads the last run's note before it is overwritten.
void SpecialOfferManagerV2::SetLastTimeActive() {
	ParseLastTimeActive();
	OfferTimes::Set(DataManager::GetCommon(), KEY_LAST_ACTIVE_TIME);
}

void SpecialOfferManagerV2::ParseLastTimeActive() {
	if (!secondsAway) {
		auto time = OfferTimes::Get(DataManager::GetCommon(), KEY_LAST_ACTIVE_TIME);
		secondsAway = time ? -OfferTimes::GetSecondsUntil(*time) : 0;
	}
}

void SpecialOfferManagerV2::ResetParseLastTimeActive() {
	secondsAway.reset();
}

void SpecialOfferManagerV2::CheckPushNotification() {
	constexpr int hour = 3600;
	constexpr int id = 9999;
	int timeRemain;
	if (CanShowBtn(timeRemain) && timeRemain > hour) {
		DeviceNotification::SendNotification(timeRemain - hour, I18nExtension::GetTextI18n("IAP/special_offer_notification2"), id);
	}
}

// --- nothing calls these yet ---

void SpecialOfferManagerV2::ResetLastTimeActive() {
	DataManager::GetCommon().SetString(KEY_LAST_ACTIVE_TIME, "");
}
