#include "engine/values/Strings.h"
#include "server/GameServer.h"
#include "server/Gifts.h"
#include "server/Players.h"

#include <set>

using namespace Server;

// Players invite friends, who come through a link with the player's code, or type that code. The player gets thanks for each of the
// first ten who came through the link. One who deletes the account later keeps the place, or an eleventh would be thanked for.
REGISTER_SCHEMA(invites,
	"CREATE TABLE invite_links (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE, link TEXT NOT NULL)",
	"CREATE TABLE invited (friend INTEGER PRIMARY KEY, inviter INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, place INTEGER NOT NULL,"
	" device TEXT NOT NULL DEFAULT '')", // who has claimed the thanks: GetClaimer
	"CREATE INDEX invited_by ON invited (inviter)",
	"CREATE TABLE typed_codes (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE, inviter INTEGER NOT NULL, typed TEXT NOT NULL,"
	" device TEXT NOT NULL)")

static constexpr int MOST_FRIENDS = 10; // that a player is thanked for

// The player with that code; 0 without one. Regulars invite nobody.
static int FindInviter(Call& call, const std::string& code) {
	return call.database.Row("SELECT id FROM players WHERE ref_code = ? AND regular = 0", {Strings::ToUpper(Strings::Trim(code))})["id"].Int();
}

// --- links ---

static Json SaveLink(Call& call) {
	constexpr size_t LONGEST_LINK = 500;
	const std::string link = call.Text("short_link");
	if (link.empty() || link.size() > LONGEST_LINK) {
		throw Refusal();
	}
	call.database.Run("INSERT OR REPLACE INTO invite_links VALUES (?, ?)", {call.player, link});
	return "";
}
REGISTER_COMMAND(SaveLink, "invite_save_my_link")

// Friends count once they have connected an account: anybody can begin as a guest again and again.
static Json NoteInviter(Call& call) {
	const int inviter = FindInviter(call, call.Text("ref_code"));
	if (inviter == 0 || inviter == call.player || !Players::HasAccount(call, call.player)) {
		throw Refusal();
	}
	call.database.Run("INSERT OR IGNORE INTO invited (friend, inviter, place) SELECT ?1, ?2, COUNT(*) + 1 FROM invited WHERE inviter = ?2", {call.player, inviter});
	return "";
}
REGISTER_COMMAND(NoteInviter, "invite_set_invite_me")

static Json ShowInviter(Call& call) {
	const int inviter = FindInviter(call, call.Text("ref_code"));
	const Json member = call.database.Row("SELECT * FROM member_data WHERE id = ?", {inviter == call.player ? 0 : inviter});
	return member.IsNull() ? "" : member;
}
REGISTER_COMMAND(ShowInviter, "invite_get_invite_me")

// --- thanks for friends ---

static Json GetFriendsToThankFor(Call& call) {
	Json friends = Json::List();
	for (const Json& row : call.database.Rows("SELECT friend FROM invited JOIN players ON id = friend WHERE inviter = ? AND place <= ? AND device = ''"
			" ORDER BY place", {call.player, MOST_FRIENDS}).Items()) {
		friends.Add(row["friend"]);
	}
	return friends;
}
REGISTER_COMMAND(GetFriendsToThankFor, "invite_get_my_invited")

// Gives the friends for whom the player is thanked. The same claim may come again, since the answer may have been lost.
static Json ClaimThanks(Call& call) {
	std::set<int> claimed;
	for (const Json& id : call.ReadList("list_invited").Items()) {
		claimed.insert(id.Int());
	}
	Json credited = Json::List();
	for (int id : claimed) {
		if (!call.database.Row("UPDATE invited SET device = ?1 WHERE friend = ?2 AND inviter = ?3 AND place <= ?4 AND device IN ('', ?1) RETURNING friend",
				{GetClaimer(call), id, call.player, MOST_FRIENDS}).IsNull()) {
			credited.Add(id);
		}
	}
	return credited;
}
REGISTER_COMMAND(ClaimThanks, "invite_claim_reward")

// --- codes that players type ---

static Json GetTypedCode(Call& call) {
	return Json::Object({{"user_ref_id", call.database.Row("SELECT inviter FROM typed_codes WHERE player = ?", {call.player})["inviter"].Int()}});
}
REGISTER_COMMAND(GetTypedCode, "user_ref_get")

// Each player can type one code, and gets a gift for it. The same claim may come again.
static Json TakeCode(Call& call) {
	constexpr int GEMS = 5;
	const std::string typed = call.Text("user_ref_id");
	const Json former = call.database.Row("SELECT typed, device FROM typed_codes WHERE player = ?", {call.player});
	if (former.IsNull()) {
		const int inviter = FindInviter(call, typed);
		if (inviter == 0 || inviter == call.player) {
			throw Refusal{inviter == 0 ? "referal_unknown" : "referal_own"};
		}
		call.database.Run("INSERT INTO typed_codes VALUES (?, ?, ?, ?)", {call.player, inviter, typed, GetClaimer(call)});
	} else if (former["typed"].Text() != typed || former["device"].Text() != GetClaimer(call)) {
		throw Refusal{"referal_used"};
	}
	return Json::List({MakeReward(Gift::Gems, GEMS)});
}
REGISTER_COMMAND(TakeCode, "user_ref_claim")
