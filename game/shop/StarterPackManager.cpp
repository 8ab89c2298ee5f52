#include "game/shop/StarterPackManager.h"

#include "engine/values/Clock.h"
#include "engine/values/Strings.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Texts.h"
#include "game/data/TableGlobal.h"
#include "game/economy/UIUtils.Packs.h"
#include "game/services/DeviceNotification.h"
#include "game/shop/OfferTimes.h"
#include "game/shop/StarterPackKeys.h"
#include "game/shop/StarterPackV2Manager.h"
#include "game/shop/TableStarterPack.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>

using StarterPackKeys::GetKey;
using StarterPackKeys::GetStore;

static constexpr int REMINDER_ID = 1000;

// --- which one is offered ---

bool StarterPackManager::IsAvailable(int resId, STARTERPACK_TYPE& type) {
	type = APIItemMapSupport::IsFirstRest(resId) ? STARTERPACK_TYPE::NONE : GetNextPackType(resId);
	return type != STARTERPACK_TYPE::NONE;
}

STARTERPACK_TYPE StarterPackManager::GetRunningPack(int resId) {
	STARTERPACK_TYPE type;
	bool isRunning = IsAvailable(resId, type) && GetCounDown(resId, type) != DateTime::Max() && FindDataForStarterPack(resId, type);
	return isRunning ? type : STARTERPACK_TYPE::NONE;
}

STARTERPACK_TYPE StarterPackManager::GetNextPackType(int resId) {
	for (STARTERPACK_TYPE type : {STARTERPACK_TYPE::BEGINNER_PACK, STARTERPACK_TYPE::SUPER_WELCOME, STARTERPACK_TYPE::MEGA_WELCOME}) {
		if (!IsBuyStarterPack(resId, type) && GetCounDown(resId, type) > Clock::Now()) {
			return type;
		}
	}
	return STARTERPACK_TYPE::NONE;
}

static std::optional<int> GetDuration(STARTERPACK_TYPE type) {
	auto table = GameConfigManager::Get<TableStarterPack>();
	if (!table) {
		return {};
	}
	return type == STARTERPACK_TYPE::BEGINNER_PACK ? table->count_down : type == STARTERPACK_TYPE::MEGA_WELCOME ? table->count_down_mega : table->count_down_super;
}

// A restaurant whose first level was never won has only the kind: its pack comes after that.
std::optional<StarterPackItemCfg> StarterPackManager::GetCurrentPackData(int resId, STARTERPACK_TYPE& returnPack) {
	returnPack = STARTERPACK_TYPE::NONE;
	STARTERPACK_TYPE type = GetNextPackType(resId);
	if (type == STARTERPACK_TYPE::NONE || DataManager::Instance()->GetLevelStage(resId, 1) == 0) {
		returnPack = type;
		return {};
	}
	std::string wasOffered = GetKey("sftime", resId, type);
	if (GetStore().GetInt(wasOffered) == 0) {
		GetStore().SetInt(wasOffered, 1);
		OfferTimes::Set(GetStore(), GetKey("sttime", resId, type), GetDuration(type).value_or(0));
	} else if (GetStore().GetInt(GetKey("lvlp", resId)) < GameConfigManager::GetGlobal().beginner_pack_show_count) {
		return {};
	}
	returnPack = type;
	return FindDataForStarterPack(resId, type);
}

template <class Table>
static const std::vector<StarterPackItemCfg>* GetRows(std::vector<StarterPackItemCfg> Table::* rows) {
	auto table = GameConfigManager::Get<Table>();
	return table ? &(*table.*rows) : nullptr;
}

std::optional<StarterPackItemCfg> StarterPackManager::FindDataForStarterPack(int resId, STARTERPACK_TYPE type) {
	const auto* rows = type == STARTERPACK_TYPE::BEGINNER_PACK ? GetRows(&TableStarterPack::listCfg)
		: type == STARTERPACK_TYPE::MEGA_WELCOME               ? GetRows(&TableStarterPackMega::configs)
															   : GetRows(&TableStarterPackSuper::configs);
	if (!rows) {
		return {};
	}
	auto row = std::ranges::find(*rows, resId, &StarterPackItemCfg::resId);
	return row != rows->end() && row->rewards && UIUtils::HasContent(row->rewards->config) ? std::optional(*row) : std::nullopt;
}

const char* StarterPackManager::GetPopupName(STARTERPACK_TYPE currentPack) {
	return currentPack == STARTERPACK_TYPE::BEGINNER_PACK ? UIConstants::UIStarterPack : UIConstants::UIStarterPackNew;
}

// --- its state ---

DateTime StarterPackManager::GetCounDown(int resId, STARTERPACK_TYPE type) {
	std::string key = GetKey("sttime", resId, type);
	if (GetStore().GetString(key).empty()) {
		return DateTime::Max();
	}
	return OfferTimes::Get(GetStore(), key, GetDuration(type).value_or(INT_MAX)).value_or(DateTime());
}

bool StarterPackManager::IsBuyStarterPack(int resId, STARTERPACK_TYPE type) {
	return GetStore().GetInt(GetKey("buyst", resId, type)) == 1;
}

void StarterPackManager::OnBuyStarterPack(int resId, STARTERPACK_TYPE type) {
	GetStore().SetInt(GetKey("buyst", resId, type), 1);
}

void StarterPackManager::IncreaseLevelPlayedCount(int resId) {
	std::string key = GetKey("lvlp", resId);
	GetStore().SetInt(key, GetStore().GetInt(key) + 1);
}

void StarterPackManager::ResetLevelPlayedCount(int resId) {
	GetStore().SetInt(GetKey("lvlp", resId), 0);
}

void StarterPackManager::ResetStarterPack(int resId) {
	GetStore().SetInt(GetKey("sftime", resId), 0);
}

// --- reminders ---

// One reminder for each offset, which is in seconds before the end.
static void PlanReminders(const std::vector<int>& offsets, int secondsLeft, const std::string& term, const std::string& packName) {
	for (int offset : offsets) {
		if (secondsLeft > offset) {
			DeviceNotification::SendNotification(secondsLeft - offset,
				I18nExtension::GetTextI18n(term, {{"PACK_NAME", packName}, {"TIME", Strings::TrimEnd(GameUtils::GetTimeString(offset))}}), REMINDER_ID);
		}
	}
}

void StarterPackManager::CheckPushNotification() {
	int resId = DataManager::Instance()->GetNewestResId();
	STARTERPACK_TYPE type = GetRunningPack(resId);
	if (type == STARTERPACK_TYPE::NONE) {
		return;
	}
	const char* term = type == STARTERPACK_TYPE::BEGINNER_PACK ? "starterpack_welcome_push_noti"
		: type == STARTERPACK_TYPE::MEGA_WELCOME               ? "starterpack_mega_push_noti"
															   : "starterpack_super_push_noti";
	std::string name = I18nExtension::GetTextI18n(FindDataForStarterPack(resId, type)->name, {{"REST_NAME", APIItemMapSupport::GetNameRestI18(resId)}});
	PlanReminders(GameConfigManager::GetGlobal().starterPackPushNoti, OfferTimes::GetSecondsUntil(GetCounDown(resId, type)), term, name);
}

void StarterPackManager::CheckPushStarterPackV2() {
	TimeSpan left;
	if (StarterPackV2Manager::CanShowButton(left)) {
		PlanReminders(GameConfigManager::GetGlobal().starterPackV2PushNoti, int(left.TotalSeconds()), "starterpack_v2_push_noti", "");
	}
}
