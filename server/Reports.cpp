#include "server/Reports.h"

using namespace Server;

REGISTER_SCHEMA(reports,
	"CREATE TABLE reports (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, report TEXT NOT NULL, time TEXT NOT NULL,"
	" PRIMARY KEY (player, report)) WITHOUT ROWID",
	"CREATE TABLE counted_scores (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, id TEXT NOT NULL, time TEXT NOT NULL,"
	" PRIMARY KEY (player, id)) WITHOUT ROWID")

// A game gives up 20 seconds after its last try, and comes back 10 seconds later.
static constexpr double LONGEST = 60;

// Those of a time that lies ahead would count as repeated until then.
static void ForgetNextReports(Call& call) {
	call.database.Run("DELETE FROM reports WHERE time > ?", {call.Time(LONGEST)});
}
REGISTER_REWIND(ForgetNextReports)

static bool TakeReport(Call& call, const std::string& report, double seconds) {
	return !call.database.Row("DELETE FROM reports WHERE player = ? AND report = ? AND time > ? RETURNING 1", {call.player, Digest(report), call.Time(-seconds)}).IsNull();
}

bool Reports::IsRepeated(Call& call, const std::string& report) {
	constexpr double PATIENCE = 30;
	bool isRepeated = TakeReport(call, report, PATIENCE);
	call.database.Run("DELETE FROM reports WHERE player = ? AND time <= ?", {call.player, call.Time(-LONGEST)});
	call.database.Run("INSERT OR REPLACE INTO reports VALUES (?, ?, ?)", {call.player, Digest(report), call.Time()});
	return isRepeated;
}

bool Reports::Recognize(Call& call, const std::string& report) {
	return TakeReport(call, report, LONGEST);
}

// Once a day, since they may wait on a phone as long as their contest runs. Only where some were counted lately: a clock that has
// just jumped may go back.
static DateTime ForgetCountedScores(Call& call) {
	constexpr double DAY = 24 * 3600;
	constexpr double LONGEST_CONTEST = 17 * DAY;
	call.database.Run("DELETE FROM counted_scores WHERE time <= ? AND EXISTS (SELECT 1 FROM counted_scores WHERE time BETWEEN ? AND ?)",
		{call.Time(-LONGEST_CONTEST), call.Time(-2 * DAY), call.Time()});
	return call.now.AddSeconds(DAY);
}
REGISTER_CLOSING(ForgetCountedScores)

bool Reports::IsNew(Call& call, const std::string& id) {
	return !call.database.Row("INSERT OR IGNORE INTO counted_scores VALUES (?, ?, ?) RETURNING 1", {call.player, Digest(id), call.Time()}).IsNull();
}

// A list with more parts than anybody wins levels in a contest is refused: all others would wait for it.
Json Reports::ReadSums(const Call& call, std::string_view field) {
	constexpr size_t MOST = 10000;
	const Json sums = call.ReadList(field);
	size_t parts = 0;
	for (const Json& sum : sums.Items()) {
		parts += sum["parts"].Size();
	}
	return parts <= MOST ? sums : throw Refusal();
}

int Reports::CountNew(Call& call, const Json& sum) {
	int score = std::max(sum["score"].Int(), 0);
	for (const auto& [id, part] : sum["parts"].Members()) {
		if (!IsNew(call, id)) {
			score -= std::clamp(part.Int(), 0, score);
		}
	}
	return score;
}
