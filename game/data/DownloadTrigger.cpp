#include "game/data/DownloadTrigger.h"

#include "engine/core/Node.h"
#include "engine/network/Http.h"
#include "engine/storage/Files.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/data/DownloadController.h"
#include "game/data/DownloadDefine.h"
#include "game/data/DownloadPaths.h"
#include "game/data/ExtractFileController.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/InstalledVersions.h"
#include "game/data/SceneDownloadData.h"
#include "game/foundation/Logger.h"
#include "game/foundation/Md5Utils.h"
#include "game/foundation/MonoExtensions.h"
#include "game/foundation/NotificationCenter.h"

#include <algorithm>

REGISTER(DownloadTrigger)

// Files arrive in a folder of their own and are moved to their place only when they are whole. The name is the same after
// a restart, so that the download goes on where it stopped.
static std::string GetIncomingPath(const std::string& path) {
	std::string folder = Files::Join(Files::Data(), DownloadPaths::INCOMING_FOLDER);
	return Files::Join(folder, Md5Utils::CreateMD5Hash(path.substr(Files::Data().size())));
}

// By the controller's routine, since the job may be gone by the end of the frame.
static void PostAtFrameEnd(const std::string& notification) {
	DownloadController::Instance()->StartRoutine([notification]() -> Routine {
		co_await EndOfFrame();
		NotificationCenter::DefaultCenter()->PostNotification(notification);
	});
}

// --- one file ---

// The server has a newer file than the one that came with the game, and the player has neither yet. If the newer one can't be had, the
// game's own is taken.
static bool IsOwnNeeded(const std::string& key, const FileConfigure& file) {
	return file.own && InstalledVersions::GetDownloadedVersion(key) == 0;
}

// Brings the file to its place, or says in runError that it can't be had.
Routine DownloadTrigger::Fetch() {
	co_await OnDownloadDelayCall();
	const auto file = listFileDown->find(keyDownload);
	if (runError && file != listFileDown->end() && IsOwnNeeded(keyDownload, file->second)) {
		file->second = FileConfigure(*file->second.own);
		co_await OnDownloadDelayCall();
	}
}

// Transfers the file, checks it and has it unpacked, unless another job does so.
Routine DownloadTrigger::OnDownloadDelayCall() {
	const FileConfigure file = (*listFileDown)[keyDownload];
	const std::string path = DownloadPaths::GetPath(file).value_or("");
	Logger::Instance()->Debug<DownloadTrigger>("OnDownloadDelayCall {0} _path {1} _fileName {2} _pathDownload {3}", keyDownload, Files::Folder(path), file.name_file, file.path_download);
	runError = false;
	if (IsElsewhere(path)) {
		const int version = InstalledVersions::GetDownloadedVersion(keyDownload);
		const auto isFree = [this, path] { return !IsElsewhere(path); };
		co_await Until(isFree);
		if (InstalledVersions::GetDownloadedVersion(keyDownload) != version || !listFileDown->contains(keyDownload)) {
			co_return; // the other job has dealt with it
		}
	}
	currentPath = path;
	if (path.empty() || !Send(file)) {
		Log::Error(keyDownload + " can't be downloaded to \"" + file.save_path + "\", \"" + file.name_file + "\"");
		co_await NextFrame();
		runError = true;
	} else {
		co_await my_request;
		if (!DownloadPaths::GetOwnArchive(file)) {
			DownloadController::Instance()->isServerSilent = my_request->state == HttpState::TimedOut || my_request->state == HttpState::ConnectionTimedOut;
		}
		co_await Until([] { return !ExtractFileController::IsUnpacking(); });
		runError = !IsUsable(file) || !PutInPlace();
	}
	if (!runError) {
		co_await HandleDownloadComplete();
	}
	currentPath.clear();
}

bool DownloadTrigger::Send(const FileConfigure& file) {
	return Guard(keyDownload, [&] {
		std::string incoming = GetIncomingPath(currentPath);
		Files::MakeFolder(Files::Folder(incoming));
		HttpOptions options{.patience = patience, .file = incoming, .canResume = true, .onProgress = {this, &DownloadTrigger::OnTransferred}};
		if (GameUtils::InSceneDownloadData() && !IsRequired()) { // the player waits; the next start goes on with the file
			options.connectTimeout = options.patience = std::min(patience, PATIENCE_AT_START);
			options.timeout = LONGEST_AT_START;
		}
		std::optional<std::string> own = DownloadPaths::GetOwnArchive(file);
		options.allowFiles = own.has_value();
		my_request = Http::Get(own ? "file://" + *own : file.path_download, std::move(options));
		GameAnalyticManager::StartTimeDownload();
	});
}

// The whole file is here, and it isn't the login page of some hotel.
bool DownloadTrigger::IsUsable(const FileConfigure& file) const {
	if (!my_request->IsOk()) {
		Log::Warning(keyDownload + " wasn't downloaded: " + my_request->error);
		return false;
	}
	bool isUsable = Guard(keyDownload, [&] {
		if (my_request->Header("Content-Type").starts_with("text/html") && !file.name_file.ends_with(".html")) {
			throw Error("A web page came in place of " + file.name_file);
		}
		DownloadDefine::CheckContent(keyDownload, file, GetIncomingPath(currentPath));
	});
	if (!isUsable) {
		Guard(keyDownload, [&] { Files::Delete(GetIncomingPath(currentPath)); });
	}
	return isUsable;
}

bool DownloadTrigger::PutInPlace() const {
	return Guard("download", [&] {
		Files::MakeFolder(Files::Folder(currentPath));
		Files::Move(GetIncomingPath(currentPath), currentPath);
	});
}

void DownloadTrigger::OnTransferred(HttpRequest& request) {
	if (typeDownload == TypeDownload::DownloadList) {
		onProgress((float(numFileDownloadDone) + request.Progress()) / float(numFileDownload));
	} else {
		float percent = request.Progress() * 100;
		onProgress(percent);
		NotificationCenter::DefaultCenter()->PostNotification("navi" + nameKey, {percent});
	}
}

bool DownloadTrigger::IsElsewhere(const std::string& path) const {
	for (DownloadTrigger* job : node->GetParent()->GetAllBelow<DownloadTrigger>()) {
		if (job != this && !path.empty() && job->currentPath == path) {
			return true;
		}
	}
	return false;
}

// It has arrived. An archive may still turn out to be broken.
Routine DownloadTrigger::HandleDownloadComplete() {
	GameAnalyticManager::TrackingTimeDownloadFile(keyDownload);
	Signal isOver;
	const Action<> fail(this, [this, isOver] {
		runError = true;
		isOver();
	});
	DownloadDefine::RemoveFileDownload(keyDownload, listFileDown, isOver, fail);
	co_await isOver;
}

bool DownloadTrigger::IsInReach(const std::string& key, const FileConfigure& file) {
	return GameUtils::HasInternet() || IsOwnNeeded(key, file) || DownloadPaths::GetOwnArchive(file);
}

bool DownloadTrigger::IsInReach() const {
	auto file = listFileDown->find(keyDownload);
	return file != listFileDown->end() && IsInReach(keyDownload, file->second);
}

// --- a single file ---

void DownloadTrigger::OnDownloadSingleFile() {
	keyDownload = nameKey;
	if (!listFileDown || !IsInReach()) {
		onError();
		node->Destroy();
		return;
	}
	StartRoutine(FetchOne());
}

Routine DownloadTrigger::FetchOne() {
	co_await Fetch();
	PostAtFrameEnd((runError ? "error_navi" : "complete_navi") + nameKey);
	runError ? onError() : onComplete();
	node->Destroy();
}

// --- a list ---

void DownloadTrigger::OnDownloadListFile() {
	if (!listFileDown || listFileDown->empty()) {
		node->Destroy();
		return;
	}
	numFileDownload = int(listFileDown->size());
	StartRoutine(FetchList());
}

Routine DownloadTrigger::FetchList() {
	while (!listFileDown->empty()) {
		keyDownload = listFileDown->begin()->first;
		runError = !IsWorthATry();
		if (!runError) {
			co_await Fetch();
		}
		if (runError && IsRequired()) {
			co_await HandleDownloadError();
			continue;
		}
		listFileDown->erase(keyDownload); // if it was skipped: one that has arrived is out already
		onCompleteOne(++numFileDownloadDone);
	}
	onComplete();
	node->Destroy();
}

bool DownloadTrigger::IsWorthATry() const {
	const bool isSilent = DownloadController::Instance()->isServerSilent && !DownloadPaths::GetOwnArchive(listFileDown->at(keyDownload));
	return IsInReach() && (!isSilent || IsRequired());
}

// The game can't go on without the file.
bool DownloadTrigger::IsRequired() const {
	auto file = listFileDown->find(keyDownload);
	return file != listFileDown->end() && InstalledVersions::GetFileVersion(keyDownload) < file->second.require_version;
}

Routine DownloadTrigger::HandleDownloadError() {
	isTriedAgain = Signal();
	ShowPopupRequireInternet();
	co_await isTriedAgain;
}

void DownloadTrigger::ShowPopupRequireInternet() {
	if (SceneDownloadData* scene = SceneDownloadData::Instance()) {
		scene->ShowPopupRetry(this);
	}
}

void DownloadTrigger::ReconnectInternet() {
	if (IsInReach()) {
		isTriedAgain();
	} else {
		MonoExtensions::InvokeSafe(this, &DownloadTrigger::ShowPopupRequireInternet, 1);
	}
}
