#include "server/RegularTeams.h"
#include "server/Teams.h"

#include <algorithm>

using namespace Server;

// Teams as those see them who look for one. Lists come in pages.
namespace {
	constexpr int PAGE_OF_TEAMS = 20;

	int64_t GetFirst(const Call& call) {
		return int64_t(std::max(call.Int("page"), 0)) * PAGE_OF_TEAMS;
	}

	Json Show(Call& call, const Json& teams) {
		Json list = Json::List();
		for (Json team : teams.Items()) {
			RegularTeams::Translate(call, team);
			list.Add(team);
		}
		return list;
	}

	Json GetTeam(Call& call) {
		const int id = call.Int("team_id");
		const Json team = Teams::Describe(call, id);
		if (team.IsNull()) {
			throw Refusal{Teams::FAILED};
		}
		const Json members = call.database.Rows("SELECT * FROM member_data WHERE team_id = ? ORDER BY leader DESC, member_role DESC, star DESC, id", {id});
		return Json::Object({{"mem", members.ToText()}, {"team_info", team.ToText()}});
	}
	REGISTER_COMMAND(GetTeam, "team_get_info")

	// Open teams with room, where somebody has said something lately. The regulars' come last, so there are always some.
	Json Suggest(Call& call) {
		Json teams = call.database.Rows("SELECT * FROM team_data WHERE type = 0 AND member < ? AND require_star <= (SELECT stars FROM players WHERE id = ?)"
			" AND id NOT IN (SELECT team FROM regular_teams) ORDER BY (SELECT MAX(id) FROM entries WHERE team = team_data.id) DESC LIMIT ?",
			{Teams::MOST_MEMBERS, call.player, PAGE_OF_TEAMS});
		for (const Json& team : call.database.Rows("SELECT * FROM team_data WHERE id IN (SELECT team FROM regular_teams) AND member < ? ORDER BY id",
				 {Teams::MOST_MEMBERS}).Items()) {
			teams.Add(team);
		}
		return Show(call, teams);
	}
	REGISTER_COMMAND(Suggest, "team_offer_join")

	// Those whose name begins with the words come first.
	Json SearchTeams(Call& call) {
		const std::string name = call.Text("name");
		return Show(call, call.database.Rows("SELECT * FROM team_data WHERE instr(lower(name), lower(?1)) ORDER BY instr(lower(name), lower(?1)), member DESC, id"
			" LIMIT ?2 OFFSET ?3", {name, PAGE_OF_TEAMS, GetFirst(call)}));
	}
	REGISTER_COMMAND(SearchTeams, "team_search")

	// Nobody here knows countries, so each has the world's list.
	Json GetBestTeams(Call& call) {
		return Show(call, call.database.Rows("SELECT * FROM team_data ORDER BY score DESC, id LIMIT ? OFFSET ?", {PAGE_OF_TEAMS, GetFirst(call)}));
	}
	REGISTER_COMMAND(GetBestTeams, "team_top_global", "team_top_country")

	// For lists that hold numbers only. What isn't there is empty: whoever has no team stands for the team 0, and the game would
	// wait for it. Each record is a text.
	Json GetTeamInfo(Call& call) {
		Json answer = Json::Object();
		for (const Json& id : call.Read("team_ids").Items()) {
			const Json team = Teams::Describe(call, id.Int());
			answer.Set(std::to_string(id.Int()), team.IsNull() ? "{}" : team.ToText());
		}
		return answer;
	}
	REGISTER_COMMAND(GetTeamInfo, "team_info_get_list")
}
