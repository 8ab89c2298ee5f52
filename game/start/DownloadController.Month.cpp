#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/values/Clock.h"
#include "game/analytics/FirebaseController.h"
#include "game/data/AssetBundleGamePlay.h"
#include "game/data/DownloadController.h"
#include "game/data/DownloadDefine.h"
#include "game/data/GameUtils.Rules.h"
#include "game/level/LevelKind.h"
#include "game/start/SceneLoadingHandle.h"
#include "game/ui/popups/Arrivals.h"

#include <utility>

// Each month has tables of its own, a tour, a party and a recipe book. The start fetches them, but doesn't wait long for a slow server,
// and another month may begin while the game is open. Then the map gets what it lacks later, once the player only looks at it: FetchMonth.

// Its first day. The server begins its months in UTC.
static DateTime GetMonth() {
	const DateTime today = Clock::UtcNow().Date();
	return today.AddDays(1 - today.Day());
}

void DownloadController::OnStart() {
	month = GetMonth();
	Scenes::onLoaded.Add(this, &DownloadController::OnSceneLoaded);
	StartRoutine(FinishStart());
}

// --- what a slow server has kept from the start ---

// Runs once, when the map first opens. Before that, the start is still fetching, or a new player's first level is being built.
Routine DownloadController::FinishStart() {
	co_await Until([] { return GameUtils::InSceneMap(); });
	const bool isIncomplete = std::exchange(isServerSilent, false); // from here on, nobody waits for an answer
	AssetBundleGamePlay::UpdateInBackground();
	if (isIncomplete) {
		StartRoutine(CatchUp());
	}
}

void DownloadController::OnLateAnswer() {
	StartRoutine(CatchUp());
}

// Asks what the server has newer. If there is anything, the month's content counts as missing.
Routine DownloadController::CatchUp() {
	co_await Until([] { return GameUtils::InSceneMap(); });
	DownloadDefine::GetDataFromRemotes({this, [this] {
		if (!DownloadDefine::ListFileDownload->empty()) {
			return; // it is being downloaded already
		}
		if (DownloadDefine::IsNeedDownload()) {
			DownloadDefine::ClearListFileDownload(); // IsNeedDownload has filled it, and FetchMonth does so anew
			month = {};
			CheckMonth();
		}
	}});
}

// --- another month ---

// It may have begun during a level, or while the player was away.
void DownloadController::OnSceneLoaded(const std::string&) {
	sceneSince = Time::real;
	if (GameUtils::InSceneMap()) {
		CheckMonth();
	}
}

void DownloadController::OnAppPause(bool isPaused) {
	if (!isPaused) {
		CheckMonth();
	}
}

// --- the map gets it ---

bool DownloadController::LacksMonth() const {
	return month != GetMonth() && !isMonthComing;
}

void DownloadController::CheckMonth() {
	if (LacksMonth()) {
		StartRoutine(AwaitMonth());
	}
}

Routine DownloadController::AwaitMonth() {
	// First the map shows the star or card that the player has just won, with its gift. The new month's tour and party don't have it.
	co_await Until([] { return GetLevelKind() != LevelKind::Tour && GetLevelKind() != LevelKind::Card; });
	Arrivals::Bring({this, [this] {
		if (LacksMonth() && GameUtils::HasInternet()) { // without a network, the next map tries it again
			StartRoutine(FetchMonth());
		}
	}});
}

Routine DownloadController::FetchMonth() {
	isMonthComing = true;
	isServerSilent = false; // a download since the first map may have waited in vain
	Signal hasAnswered;
	FirebaseController::Instance()->FetchAnew(hasAnswered);
	co_await hasAnswered;
	co_await DownloadNews();
	co_await ReadNews();
	isMonthComing = false;
	month = GetMonth();
	SceneLoadingHandle::Instance()->RenewMapOnceIdle();
}
