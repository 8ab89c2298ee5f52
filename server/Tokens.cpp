#include "server/Tokens.h"

#include "server/GameServer.h"

using namespace Server;

REGISTER_SCHEMA(tokens,
	"CREATE TABLE tokens (id TEXT PRIMARY KEY, player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, device TEXT NOT NULL,"
	" is_refresh INTEGER NOT NULL, ends TEXT NOT NULL) WITHOUT ROWID",
	"CREATE INDEX tokens_by_player ON tokens (player, device)")

namespace {
	constexpr double ACCESS = DAY; // seconds
	constexpr double REFRESH = 90 * DAY;
	constexpr double GRACE = 60; // for which a used refresh token still works: several commands may want to renew at once
	constexpr double RECENT = 3600;

	std::string Make(Call& call, int player, const std::string& device, bool isRefresh) {
		std::string token = MakeSecret();
		call.database.Run("INSERT INTO tokens VALUES (?, ?, ?, ?, ?)", {Digest(token), player, device, isRefresh, call.Time(isRefresh ? REFRESH : ACCESS)});
		return token;
	}

	Json Renew(Call& call) {
		const std::string id = Digest(call.Text("refresh_token"));
		const Json old = call.database.Row("SELECT player, device FROM tokens WHERE id = ? AND is_refresh AND ends > ?", {id, call.Time()});
		if (old.IsNull()) {
			throw Unauthorized();
		}
		// The refresh tokens of the device's earlier logins end with this one. Those of the last hour stay: the game has one of them.
		call.database.Run("UPDATE tokens SET ends = MIN(ends, ?) WHERE player = ? AND device = ? AND is_refresh AND (id = ? OR ends <= ?)",
			{call.Time(GRACE), old["player"], old["device"], id, call.Time(REFRESH - RECENT)});
		Tokens::Give(call, old["player"].Int(), old["device"].Text());
		return "";
	}
	REGISTER_FREE_COMMAND(Renew, "user_refresh_token")
}

Visitor Tokens::Find(GameServer& server, const std::string& token) {
	if (token.empty()) {
		return {};
	}
	std::string id = Digest(token);
	const Json row = server.database.Row("SELECT player, device FROM tokens WHERE id = ? AND NOT is_refresh AND ends > ?",
		{id, server.Now().ToText(GameServer::TIME)});
	return row.IsNull() ? Visitor() : Visitor{row["player"].Int(), row["device"].Text(), id};
}

std::string Tokens::Give(Call& call, int player, const std::string& device) {
	call.database.Run("DELETE FROM tokens WHERE player = ? AND ends <= ?", {player, call.Time()});
	std::string token = Make(call, player, device, false);
	call.beside.Set("accessToken", token);
	call.beside.Set("refreshToken", Make(call, player, device, true));
	return Digest(token);
}

bool Tokens::HasOtherDevice(Call& call, int player, const std::string& device) {
	return !call.database.Row("SELECT 1 FROM tokens WHERE player = ? AND device <> ? LIMIT 1", {player, device}).IsNull();
}
