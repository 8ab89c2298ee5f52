#include "game/server/LeftProgress.h"

#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "engine/values/Strings.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataSyncUtils.h"
#include "game/server/APILoginResult.h"

#include <algorithm>
#include <map>

static constexpr const char* LEFT_PROGRESS = "unsent_progress"; // earlier versions kept nothing else

namespace {
	// In place of an account: earlier versions went by the player's number, and didn't always note more. No account has a colon.
	constexpr const char* UNKNOWN = "?";
	std::string NamePlayer(const std::string& number) {
		return ":" + number;
	}

	struct KeptProgress {
		std::string lastTime; // of the server's copy from which it grew
		int count = 0; // of the pushes until then
		std::string documents; // as the server's copy has them
		std::string account = UNKNOWN; // of the owner; empty for a guest
		std::string code; // by which the server knew them; empty before they had met
		bool isSent = false; // the server had all of it
		RECORD(lastTime, count, documents, account, code, isSent)
	};
	using KeptByOwner = std::map<std::string, KeptProgress>;

	// A guest could have left something under several numbers.
	KeptByOwner ReadKept() {
		KeptByOwner kept;
		Guard(LEFT_PROGRESS, [&kept] {
			for (auto& [key, progress] : Json::Read<KeptByOwner>(Preferences::GetString(LEFT_PROGRESS)).value_or(KeptByOwner())) {
				if (progress.account == UNKNOWN) {
					progress.account = NamePlayer(key);
				}
				auto [place, isNew] = kept.try_emplace(progress.account, progress);
				if (!isNew && DataSyncUtils::CountStars(progress.documents) > DataSyncUtils::CountStars(place->second.documents)) {
					place->second = progress;
				}
			}
		});
		return kept;
	}

	void Write(const KeptByOwner& kept) {
		Preferences::SetString(LEFT_PROGRESS, ToJson(kept));
	}

	// A player may have left by the other of two accounts.
	KeptByOwner::iterator FindFor(KeptByOwner& kept, const APILoginResult& login) {
		auto found = kept.find(login.account.id);
		if (found == kept.end() && !login.account.id.empty() && !login.ref_code.empty()) {
			found = std::ranges::find_if(kept, [&login](const auto& entry) { return !entry.first.empty() && entry.second.code == login.ref_code; });
		}
		return found != kept.end() ? found : kept.find(NamePlayer(std::to_string(login.userId)));
	}

	// The server's copy is the one from which this grew, or an older one: it was restored from a backup. Or it came from here, too,
	// and its answer was lost. The last push before the logout isn't counted: that one has everything. Or another phone has brought one
	// that isn't as far, though this was never sent: the player has only looked in there.
	bool IsAhead(const KeptProgress& kept, const APILoginResult& login) {
		const int more = DataSyncUtils::CountStars(kept.documents) - DataSyncUtils::CountStars(login.allDatas);
		const bool isOlder = login.syncLastTime <= kept.lastTime;
		if (!kept.code.empty() && kept.code != login.ref_code) { // the server was restored from before the account had this player
			return more > 0 || (more == 0 && isOlder && !DataSyncUtils::IsNewcomers(kept.documents));
		}
		const bool isAnswerLost = kept.lastTime == login.syncSeen && login.syncCount > 0 && login.syncCount <= kept.count;
		const bool isSet = login.isChanged != 0 || kept.lastTime < login.syncSetTime; // by support: that counts
		return !isSet && (isOlder || isAnswerLost || (more > 0 && !kept.isSent));
	}
}

// What a full snapshot holds, in the form of the server's copy.
static std::string GetDocuments(const std::string& snapshot) {
	Json documents = Json::Object();
	for (const auto& [name, document] : Json::Parse(snapshot).Members()) {
		documents.Set(name, document["ch"]);
	}
	return documents.ToText();
}

void LeftProgress::Keep(const std::string& account, const std::string& snapshot) {
	const bool isUnmet = !DataLoginUtils::IsLoginedServer();
	const std::string documents = GetDocuments(snapshot);
	KeptByOwner kept = ReadKept();
	auto former = kept.find(account);
	if (isUnmet && former != kept.end() && DataSyncUtils::CountStars(documents) <= DataSyncUtils::CountStars(former->second.documents)) {
		return; // a guest who has begun anew while the server was silent
	}
	kept[account] = {.lastTime = DataLoginUtils::GetSyncLastTime(),
		.count = isUnmet ? 0 : DataLoginUtils::GetSyncCount(), // none of them was this progress
		.documents = documents,
		.account = account,
		.code = isUnmet ? "" : DataLoginUtils::GetReferralCode(),
		.isSent = !isUnmet && !DataSyncUtils::IsUnsent()};
	Write(kept);
}

bool LeftProgress::Has(const std::string& account) {
	return ReadKept().contains(account);
}

std::string LeftProgress::Find(const APILoginResult& login) {
	const std::string owner = DataLoginUtils::GetOwner();
	const bool isHere = login.account.id == owner && (!owner.empty() || DataLoginUtils::IsLoginedServer()); // a guest is once the server has answered
	if (isHere) {
		return {};
	}
	KeptByOwner kept = ReadKept();
	auto found = FindFor(kept, login);
	return found != kept.end() && IsAhead(found->second, login) ? found->second.documents : "";
}

void LeftProgress::Forget(const APILoginResult& login) {
	KeptByOwner kept = ReadKept();
	if (auto found = FindFor(kept, login); found != kept.end()) {
		kept.erase(found);
		Write(kept);
	}
}

std::string LeftProgress::GetCodes() {
	std::vector<std::string> codes;
	for (const auto& [account, progress] : ReadKept()) {
		if (!account.empty() && !progress.code.empty()) {
			codes.push_back(progress.code);
		}
	}
	return Strings::Join(codes, ",");
}

void LeftProgress::ForgetCodes(const std::string& codes) {
	if (codes.empty()) {
		return;
	}
	KeptByOwner kept = ReadKept();
	std::erase_if(kept, [&codes](const auto& entry) {
		const std::string& code = entry.second.code;
		return !entry.first.empty() && !code.empty() && Strings::Contains(codes, code);
	});
	Write(kept);
}
