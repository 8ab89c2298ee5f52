#include "game/contests/WeeklyEventCommands.h"

#include "game/foundation/DateTimeUtils.h"

REGISTER_RESULT(APIEventTimeGetOnResult, "check_all_event_time_next")
REGISTER_RESULT(APIEventTimeGetAllResult, "event_time_get_all")

void APIEventTimeGetOnResult::Read(const Json&) {
	auto read = [this](const char* name, DateTime& time, bool& isKnown) {
		if (dataResponse.Has(name)) {
			isKnown = DateTimeUtils::TryParseExactFormat(dataResponse[name].Text(), time);
		}
	};
	read("qm", eventKitchenRival, haseventKitchenRival);
	read("wkz", eventWkz, haseventWkz);
	read("team_quest", eventTeamQuest, haseventTeamQuest);
}

void APIEventTimeGetAllResult::Read(const Json&) {
	DateTimeUtils::TryParseExact(dataResponse["event_qm"].Text(), eventKitchenRival);
	DateTimeUtils::TryParseExact(dataResponse["event_wt"].Text(), eventWorldTour);
	DateTimeUtils::TryParseExact(dataResponse["event_wkz"].Text(), eventWkz);
	DateTimeUtils::TryParseExact(dataResponse["team_quest"].Text(), eventTeamQuest);
}
