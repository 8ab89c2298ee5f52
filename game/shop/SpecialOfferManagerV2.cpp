#include "game/shop/SpecialOfferManagerV2.h"

#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/services/DeviceNotification.h"
#include "game/shop/OfferTimes.h"
#include "game/shop/POPUP_SHOW_TYPE.h"
#include "game/shop/TableSpecialOfferV2.h"
#include "game/shop/UIUtils.Packs.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/texts/I18nExtension.h"

static constexpr const char* KEY_BUY = "spo_b";
static constexpr const char* KEY_TIME = "spo_t"; // its start
static constexpr const char* KEY_AUTO_POP = "spo_atp"; // it has opened by itself
static constexpr const char* KEY_LAST_ACTIVE_TIME = "spo_lt";

static int secondsAway = 0; // before this run of the game; 0: unknown
static bool isAwayKnown = false;

static DataManagerBase& GetStore() {
	return *DataManager::GetDataModel()->common;
}

// From that point on, for who never bought anything.
static bool IsOffered(std::optional<LevelConfigure> TableSpecialOfferV2::* unlockPoint) {
	auto table = GameConfigManager::Get<TableSpecialOfferV2>();
	return table && (*table).*unlockPoint && GameUtils::IsFeatureUnlocked(*((*table).*unlockPoint)) && UIUtils::HasContent(table->rewards)
		&& GetStore().GetInt(KEY_BUY) != 1 && !GameUtils::IsPurchasePlayer();
}

bool SpecialOfferManagerV2::CanShowBtn(int& timeRemain) {
	timeRemain = 0;
	if (!IsOffered(&TableSpecialOfferV2::unlock_btn_at)) {
		return false;
	}
	if (GetStore().GetString(KEY_TIME).empty()) {
		OfferTimes::Set(GetStore(), KEY_TIME);
	}
	timeRemain = GetTimeRemaining();
	return timeRemain > 0;
}

int SpecialOfferManagerV2::GetTimeRemaining() {
	auto table = GameConfigManager::Get<TableSpecialOfferV2>();
	DateTime start;
	return table && OfferTimes::Get(GetStore(), KEY_TIME, start, 0) ? OfferTimes::GetSecondsUntil(start, table->count_down) : 0;
}

static bool WasAwayLong() {
	SpecialOfferManagerV2::ParseLastTimeActive();
	return secondsAway > 0 && secondsAway >= GameConfigManager::Get<TableSpecialOfferV2>()->auto_popup_interval;
}

static void OpenWhenDue(Action<> nextAction) {
	bool isRunning = IsOffered(&TableSpecialOfferV2::unlock_at) && SpecialOfferManagerV2::GetTimeRemaining() > 0;
	if (!isRunning || (GetStore().GetInt(KEY_AUTO_POP) == 1 && !WasAwayLong())) {
		nextAction();
		return;
	}
	GetStore().SetInt(KEY_AUTO_POP, 1);
	secondsAway = 0;
	PopupManager::OpenPopupWindows(UIConstants::UISpecialOfferV2, {.args = POPUP_SHOW_TYPE::AUTO_POP, .onHideCallBack = std::move(nextAction)});
}

Action<> SpecialOfferManagerV2::CanAutoPopup(Action<> nextAction) {
	return [nextAction] { OpenWhenDue(nextAction); };
}

void SpecialOfferManagerV2::OnBuy() {
	GetStore().SetInt(KEY_BUY, 1);
}

// --- how long the player was away ---

// What it replaces is read first.
void SpecialOfferManagerV2::SetLastTimeActive() {
	ParseLastTimeActive();
	OfferTimes::Set(GetStore(), KEY_LAST_ACTIVE_TIME);
}

void SpecialOfferManagerV2::ParseLastTimeActive() {
	DateTime time;
	if (!isAwayKnown && OfferTimes::Get(GetStore(), KEY_LAST_ACTIVE_TIME, time)) {
		secondsAway = -OfferTimes::GetSecondsUntil(time);
	}
	isAwayKnown = true;
}

void SpecialOfferManagerV2::ResetParseLastTimeActive() {
	secondsAway = 0;
	isAwayKnown = false;
}

void SpecialOfferManagerV2::CheckPushNotification() {
	constexpr int hour = 3600;
	constexpr int id = 9999;
	int timeRemain;
	if (CanShowBtn(timeRemain) && timeRemain > hour) {
		DeviceNotification::SendNotification(timeRemain - hour, I18nExtension::GetTextI18n("IAP/special_offer_notification2"), id);
	}
}
