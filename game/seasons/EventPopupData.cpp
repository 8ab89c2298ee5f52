#include "game/seasons/EventPopupData.h"

#include "engine/storage/Json.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/foundation/TimeUtils.h"

template <class Record>
static std::optional<Record> ReadPart(const std::string& text, const char* name) {
	try {
		return Json::Read<Record>(text, "");
	} catch (const std::exception& error) {
		Log::Error(name + std::string(" : ") + error.what());
		return {};
	}
}

std::optional<EventPopupCondition> EventPopupData::ParseCondition() const {
	return ReadPart<EventPopupCondition>(show_condition, "ParseCondition");
}

std::optional<EventPopupCfg> EventPopupData::ParseEventPopupCfg() const {
	return ReadPart<EventPopupCfg>(data, "EventPopupCfg ParseEventPopupCfg");
}

int EventPopupData::GetCountDownRemaing() const {
	auto condition = ParseCondition();
	return condition ? condition->GetTimeCountDownRemaining() : -1;
}

bool EventPopupCondition::IsForBuyer() const {
	DataCurrency& wallet = *DataManager::GetDataCurrency();
	const float spent = wallet.GetTotalMoneySpent();
	const bool hasLimits = purchase_spent_min != -1 && purchase_spent_max != -1;
	if (hasLimits && (spent < purchase_spent_min || spent > purchase_spent_max)) {
		return false;
	}
	return total_iap_count == -1 || total_iap_count == wallet.GetBuyInAppCount();
}

bool EventPopupCondition::IsTaken() const {
	DataManagerBase& store = *DataManager::GetDataModel()->evtPopupData;
	return store.GetInt(set_key_buy_offer) == 1 || store.GetInt(set_key_claim) == 1;
}

DateTime EventPopupCondition::GetTimeCountDownTo() const {
	DateTime end;
	DateTimeUtils::TryParseExactFormat(count_down_to, end);
	return end;
}

int EventPopupCondition::GetTimeCountDownRemaining() const {
	return DateTimeUtils::CountSeconds(TimeUtils::GetStableServerTime(), GetTimeCountDownTo());
}
