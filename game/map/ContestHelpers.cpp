#include "game/map/ContestHelpers.h"

#include "game/data/APIItemMapSupport.h"
#include "game/data/ResourceManager.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/foundation/TimeUtils.h"
#include "game/services/DeviceNotification.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>

int ContestHelpers::GetSecondsUntil(const std::string& serverTime) {
	DateTime moment;
	DateTimeUtils::TryParseExactFormat(serverTime, moment);
	return std::max(DateTimeUtils::CountSeconds(TimeUtils::GetStableServerTime(), moment), 0);
}

int ContestHelpers::GetSecondsOpen(const std::string& from, const std::string& to) {
	DateTime begin;
	const bool hasBegun = TimeUtils::GetUseServerTime() && DateTimeUtils::TryParseExactFormat(from, begin) && TimeUtils::GetStableServerTime() >= begin;
	return hasBegun ? GetSecondsUntil(to) : 0;
}

void ContestHelpers::LoadRestaurantPicture(int restId, Action<Sprite*> onLoaded) {
	if (Sprite* picture = ResourceManager::LoadEventSprite("bg_res" + std::to_string(restId), "bg_default")) {
		onLoaded(picture);
	}
}

void ContestHelpers::ShowPlayToUnlock(const LevelConfigure& from, const std::string& title, const std::string& message, const std::string& button, Action<> onOk) {
	UIUtils::ShowMsgBox({
		.chooseYes = onOk,
		.chooseOutside = onOk,
		.chooseClose = onOk,
		.message = message,
		.title = title,
		.yesText = button,
		.msgI18n_params = {{"LEVEL", std::to_string(from.NumLevel)}, {"REST_NAME", APIItemMapSupport::GetNameRestI18(from.RestID)}},
	});
}

void ContestHelpers::PlanReminders(int secondsLeft, const List<int>& leads, const std::string& text) {
	for (int lead : leads) {
		if (secondsLeft > lead) {
			DeviceNotification::SendNotification(secondsLeft - lead, I18nExtension::GetTextI18n(text), DeviceNotification::CONTEST_NOTIFICATION_ID);
		}
	}
}
