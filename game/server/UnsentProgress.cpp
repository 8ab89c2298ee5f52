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
	constexpr int NOBODY = 0; // a guest who had never reached the server: whoever begins on this device next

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

	// The server's copy is the one from which this grew, or an older one: it was restored from a backup. Or it came from here, too,
	// and its answer was lost. The last push before the logout isn't counted: that one has everything. Or the player has only looked
	// in from another phone, and didn't come as far there.
	bool IsAhead(const KeptProgress& kept, const APILoginResult& login) {
		const bool isAnswerLost = kept.lastTime == login.syncSeen && login.syncCount > 0 && login.syncCount <= kept.count;
		const bool isSet = login.isChanged != 0 || kept.lastTime < login.syncSetTime; // by support: that counts
		return !isSet && (kept.lastTime >= login.syncLastTime || isAnswerLost || DataSyncUtils::CountStars(kept.documents) > DataSyncUtils::CountStars(login.allDatas));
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
	if (found == kept.end()) {
		found = kept.find(NOBODY);
	}
	return found != kept.end() && IsOf(found->second) && IsAhead(found->second, login) ? found->second.documents : "";
}

void UnsentProgress::Forget(int player) {
	KeptByPlayer kept = ReadKept();
	const bool isGuest = DataLoginUtils::GetSyncLoginType() == LOGIN_TYPE::DEVICE;
	if (kept.erase(player) + (isGuest ? kept.erase(NOBODY) : 0) > 0) {
		Write(kept);
	}
}
