#include "server/Gifts.h"
#include "server/Teams.h"

using namespace Server;

// Whoever opens a restaurant treats the team: each mate who is there can claim some coins, once.
REGISTER_SCHEMA(openings,
	"CREATE TABLE openings (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, restaurant INTEGER NOT NULL, PRIMARY KEY (player, restaurant)) WITHOUT ROWID")

// A restaurant is open once its first level is won. It is noted also for players without a team, and is no treat for a later one.
static Json HearOfLevel(Call& call) {
	constexpr int MOST_RESTAURANTS = 100;
	const int restaurant = call.Int("rest_id");
	const bool hasOpened = call.Int("is_win") && call.Text("lvl") == std::to_string(restaurant) + "_1_001" && restaurant > 0 && restaurant <= MOST_RESTAURANTS;
	if (hasOpened && !call.database.Row("INSERT OR IGNORE INTO openings VALUES (?, ?) RETURNING 1", {call.player, restaurant}).IsNull()) {
		if (const int team = Teams::Find(call, call.player)) {
			Teams::Write(call, call.player, team, {.kind = Teams::NEW_RESTAURANT, .object = restaurant});
		}
	}
	return "";
}
REGISTER_COMMAND(HearOfLevel, "user_winlose_game")

static Json ClaimTreat(Call& call) {
	const int id = call.Int("request_id");
	const Json claim = call.database.Row("SELECT device FROM helps WHERE entry = ? AND player = ?", {id, call.player});
	if (claim.IsObject()) { // also when the player has left the team meanwhile
		return ClaimAgain(call, claim["device"].Text());
	}
	const int team = Teams::Check(call);
	if (call.database.Row("SELECT 1 FROM entries WHERE id = ? AND team = ? AND kind = ? AND player <> ?4"
			" AND id > (SELECT last_entry_before FROM members WHERE player = ?4)", {id, team, Teams::NEW_RESTAURANT, call.player}).IsNull()) {
		throw Refusal{"Social/TipText_request_expired"};
	}
	call.database.Run("INSERT INTO helps VALUES (?, ?, ?)", {id, call.player, GetClaimer(call)});
	Teams::TellChange(call, id, team);
	return "";
}
REGISTER_COMMAND(ClaimTreat, "team_claim_system_gift")
