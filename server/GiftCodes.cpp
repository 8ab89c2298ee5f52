#include "server/GameServer.h"

using namespace Server;

// Who leaves an address gets a gift, once. Nobody here sends letters, so the gift waits in the game, and the address itself
// isn't kept.
REGISTER_SCHEMA(gift_codes, "CREATE TABLE gift_codes (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE, is_claimed INTEGER NOT NULL DEFAULT 0)")

static Json TakeAddress(Call& call) {
	std::string address = call.Text("email");
	bool isAddress = address.find('@') != std::string::npos;
	if (isAddress) {
		call.database.Run("INSERT OR IGNORE INTO gift_codes (player) VALUES (?)", {call.player});
	}
	return Json::Object({{"show_msg", isAddress ? "" : "your_email_is_invalid"}});
}
REGISTER_COMMAND(TakeAddress, "email_gift_code_send_email_v2")

static Json ClaimGift(Call& call) {
	if (call.database.Row("UPDATE gift_codes SET is_claimed = 1 WHERE player = ? AND NOT is_claimed RETURNING player", {call.player}).IsNull()) {
		throw Refusal();
	}
	return "";
}
REGISTER_COMMAND(ClaimGift, "email_gift_code_claim_success_v2")
