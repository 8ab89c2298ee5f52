#include "server/GameServer.h"

#include <map>

using namespace Server;

// Each month has a world tour. files/world_tour.json has several, which come in turn, and world_tour_rewards.json says what their stars
// bring. How far players are is kept here, apart from their cloud saves, as the documents that the game sends.
REGISTER_SCHEMA(world_tour,
	"CREATE TABLE tours (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, event INTEGER NOT NULL, name TEXT NOT NULL,"
	" text TEXT NOT NULL, PRIMARY KEY (player, event, name)) WITHOUT ROWID")

static Json GetTour(Call& call) {
	const Json file = call.server.ReadFile("world_tour.json");
	const Json& tours = file["tours"];
	if (tours.Size() == 0) {
		throw Error("world_tour.json has no tours");
	}
	const size_t month = size_t(call.now.Year() * 12 + call.now.Month());
	return Json::Object({{"event_data", file["event_data"]}, {"rest_data", tours[month % tours.Size()]}, {"require_stars", file["require_stars"]}});
}
REGISTER_COMMAND(GetTour, "world_tour_get_all")

static Json GetTourRewards(Call& call) {
	return call.server.ReadFile("world_tour_rewards.json");
}
REGISTER_COMMAND(GetTourRewards, "world_tour_get_reward")

static Json GetTourist(Call& call) {
	Json documents = Json::Object();
	for (const Json& row : call.database.Rows("SELECT name, text FROM tours WHERE player = ? AND event = ?", {call.player, call.Int("event_id")}).Items()) {
		documents.Set(row["name"].Text(), Json::Parse(row["text"].Text()));
	}
	return documents;
}
REGISTER_COMMAND(GetTourist, "world_tour_data_get_info")

// Brings a document up to date. {"ch": "{\"total_stars\":7}"} holds all of it, {"ch": {"total_stars": 7}, "del": ["intro"]} only what has
// changed. It is done in a map, which is quick also with thousands of names: all others wait meanwhile.
static std::string Update(const Json& document, const Json& news) {
	constexpr size_t LARGEST = 1 << 20; // no game comes near this
	const Json& changes = news["ch"];
	const Json old = changes.IsText() ? Json::Parse(changes.Text()) : document;
	if (!old.IsObject() || !(changes.IsText() || changes.IsObject() || news.Size() == 0)) {
		throw Refusal{};
	}
	std::map<std::string, Json> updated;
	FromJson(updated, old);
	for (const Json::Member& change : changes.Members()) {
		updated[change.name] = change.value;
	}
	for (const Json& name : news["del"].Items()) {
		updated.erase(name.Text());
	}
	std::string text = ToJson(updated);
	return text.size() <= LARGEST ? text : throw Refusal{};
}

// Keeps the player's latest tours, and the one that is sent, which may be an earlier one if the server's clock was ahead.
static Json KeepTourist(Call& call) {
	constexpr int MOST_TOURS = 3;
	const Json known = GetTourist(call);
	for (const auto& [field, name] : {std::pair("data_text", "data"), {"data_text_i", "world_tour_data_i"}, {"data_text_f", "world_tour_data_f"},
			 {"data_text_s", "world_tour_data_s"}}) {
		const std::string updated = Update(known.Has(name) ? known[name] : Json::Object(), call.Read(field));
		call.database.Run("INSERT OR REPLACE INTO tours VALUES (?, ?, ?, ?)", {call.player, call.Int("event_id"), name, updated});
	}
	call.database.Run("DELETE FROM tours WHERE player = ?1 AND event <> ?2"
		" AND event NOT IN (SELECT DISTINCT event FROM tours WHERE player = ?1 ORDER BY event DESC LIMIT ?3)", {call.player, call.Int("event_id"), MOST_TOURS});
	return "";
}
REGISTER_COMMAND(KeepTourist, "world_tour_data_sync")
