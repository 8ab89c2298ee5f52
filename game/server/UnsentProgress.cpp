#include "game/server/UnsentProgress.h"

#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataSyncUtils.h"
#include "game/server/APILoginResult.h"

#include <map>

static constexpr const char* UNSENT_PROGRESS = "unsent_progress";

namespace {
	constexpr const char* UNKNOWN = "?"; // older games didn't note it

	struct KeptProgress {
		std::string lastTime; // of the server's copy from which it grew
		int count = 0; // of the pushes until then
		std::string documents; // as the server's copy has them
		std::string account = UNKNOWN; // by which the player signed in; empty for a guest
		RECORD(lastTime, count, documents, account)
	};
	using KeptByPlayer = std::map<int, KeptProgress>;

	KeptByPlayer ReadKept() {
		KeptByPlayer kept;
		Guard(UNSENT_PROGRESS, [&kept] { kept = Json::Read<KeptByPlayer>(Preferences::GetString(UNSENT_PROGRESS)).value_or(kept); });
		return kept;
	}

	void Write(const KeptByPlayer& kept) {
		Preferences::SetString(UNSENT_PROGRESS, ToJson(kept));
	}

	// A server that was restored from a backup may know somebody else by the player's number.
	bool IsOf(const KeptProgress& kept) {
		const bool isGuest = DataLoginUtils::GetSyncLoginType() == LOGIN_TYPE::DEVICE;
		return kept.account == UNKNOWN || kept.account == (isGuest ? "" : DataLoginUtils::GetUserName());
	}

	int CountStars(const std::string& documents) {
		int stars = 0;
		Guard(UNSENT_PROGRESS, [&] {
			if (std::string wallet = Json::Parse(documents)["cr_i"].Text(); !wallet.empty()) {
				stars = Json::Parse(wallet)["total_stars"].Int();
			}
		});
		return stars;
	}

	// The server's copy is the one from which this grew, or an older one: it was restored from a backup. Or it came from here, too,
	// and its answer was lost. The last push before the logout isn't counted: that one has everything. Or the player has only looked
	// in from another phone, and didn't come as far there.
	bool IsAhead(const KeptProgress& kept, const APILoginResult& login) {
		const bool isAnswerLost = kept.lastTime == login.syncSeen && login.syncCount > 0 && login.syncCount <= kept.count;
		const bool isSet = login.isChanged != 0 || kept.lastTime < login.syncSetTime; // by support: that counts
		return !isSet && (kept.lastTime >= login.syncLastTime || isAnswerLost || CountStars(kept.documents) > CountStars(login.allDatas));
	}
}

void UnsentProgress::Keep(const std::string& snapshot, const std::string& account) {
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
		kept[DataLoginUtils::GetSyncUserId()] = {DataLoginUtils::GetSyncLastTime(), DataLoginUtils::GetSyncCount(), documents.ToText(), account};
	}
	Write(kept);
}

std::string UnsentProgress::Find(const APILoginResult& login) {
	if (login.userId == DataLoginUtils::GetSyncUserId()) { // who hasn't left
		return {};
	}
	const KeptByPlayer kept = ReadKept();
	auto found = kept.find(login.userId);
	return found != kept.end() && IsOf(found->second) && IsAhead(found->second, login) ? found->second.documents : "";
}

void UnsentProgress::Forget(int player) {
	KeptByPlayer kept = ReadKept();
	if (kept.erase(player) > 0) {
		Write(kept);
	}
}
