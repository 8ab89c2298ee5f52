#include "game/server/UnsentProgress.h"

#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "game/data/DataSyncUtils.h"
#include "game/server/DataLoginUtils.h"

#include <map>

static constexpr const char* UNSENT_PROGRESS = "unsent_progress";

namespace {
	struct KeptProgress {
		std::string lastTime; // of the server's copy from which it grew
		std::string documents; // as the server's copy has them
		RECORD(lastTime, documents)
	};
	using KeptByPlayer = std::map<int, KeptProgress>;

	KeptByPlayer ReadKept() {
		KeptByPlayer kept;
		Guard(UNSENT_PROGRESS, [&kept] { kept = Json::Read<KeptByPlayer>(Preferences::GetString(UNSENT_PROGRESS)).value_or(kept); });
		return kept;
	}
}

void UnsentProgress::Keep(const std::string& snapshot) {
	if (snapshot.empty()) {
		return;
	}
	KeptByPlayer kept = ReadKept();
	kept.erase(DataLoginUtils::GetSyncUserId());
	if (DataSyncUtils::IsUnsent()) {
		Json documents = Json::Object();
		for (const auto& [name, document] : Json::Parse(snapshot).Members()) {
			documents.Set(name, document["ch"]);
		}
		kept[DataLoginUtils::GetSyncUserId()] = {DataLoginUtils::GetSyncLastTime(), documents.ToText()};
	}
	Preferences::SetString(UNSENT_PROGRESS, ToJson(kept));
}

std::string UnsentProgress::Find(int player, const std::string& lastTime) {
	if (player == DataLoginUtils::GetSyncUserId()) { // who hasn't left
		return {};
	}
	const KeptByPlayer kept = ReadKept();
	auto found = kept.find(player);
	return found != kept.end() && found->second.lastTime == lastTime ? found->second.documents : "";
}
