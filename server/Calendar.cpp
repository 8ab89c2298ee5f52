#include "server/Calendar.h"

#include "server/GameServer.h"

using namespace Server;

// The last one that has begun, at 00:00.
static DateTime FindLast(Weekday weekday, DateTime now) {
	constexpr int WEEK = 7;
	return now.Date().AddDays(-((int(now.DayOfWeek()) - int(weekday) + WEEK) % WEEK));
}

Period Calendar::GetWeeklyEvent(DateTime now) {
	DateTime monday = FindLast(Weekday::Monday, now);
	return {monday, monday.AddDays(6)};
}

Period Calendar::GetTeamQuest(DateTime now) {
	DateTime tuesday = FindLast(Weekday::Tuesday, now);
	return {tuesday, tuesday.AddDays(4)};
}

Period Calendar::GetCompetition(DateTime now) {
	constexpr int FIRST_DAY = 15;
	DateTime month = now.Date().AddDays(1 - now.Day());
	if (now.Day() < FIRST_DAY) {
		month = month.AddMonths(-1);
	}
	return {month.AddDays(FIRST_DAY - 1), month.AddMonths(1)};
}

// --- commands ---

// When the next of each begins. Two commands ask, with names of their own.
static Json GetNextTimes(Call& call) {
	const std::string prefix = call.name == "event_time_get_all" ? "event_" : "";
	return Json::Object({
		{prefix + "qm", Calendar::GetCompetition(call.now).from.AddMonths(1).ToText(GameServer::TIME)},
		{prefix + "wkz", Calendar::GetWeeklyEvent(call.now).from.AddDays(7).ToText(GameServer::TIME)},
		{"team_quest", Calendar::GetTeamQuest(call.now).from.AddDays(7).ToText(GameServer::TIME)},
	});
}
REGISTER_FREE_COMMAND(GetNextTimes, "check_all_event_time_next", "event_time_get_all")
