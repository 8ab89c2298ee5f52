#include "server/Call.h"

using namespace Server;

// Names and pictures for the games' lists, which hold numbers only. Each record is a text.

static Json GetPlayerInfo(Call& call) {
	Json answer = Json::Object();
	for (const Json& id : call.ReadList("user_ids").Items()) {
		Json player = call.database.Row("SELECT * FROM member_data WHERE id = ?", {id.Int()});
		if (!player.IsNull()) { // only friends know each other's accounts
			player.Set("username", call.database.Row("SELECT account FROM friend_data WHERE player = ? AND friend = ?", {call.player, id.Int()})["account"].Text());
			answer.Set(std::to_string(id.Int()), player.ToText());
		}
	}
	return answer;
}
REGISTER_COMMAND(GetPlayerInfo, "user_info_get_list")
