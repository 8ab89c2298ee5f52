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

Routine DownloadTrigger::OnDownloadDelayCall(std::string key) {
	FileConfigure file = (*listFileDown)[key];
	std::string path = DownloadPaths::GetPath(file).value_or("");
	Logger::Instance()->Debug<DownloadTrigger>("OnDownloadDelayCall {0} _path {1} _fileName {2} _pathDownload {3}", key, Files::Folder(path), file.name_file, file.path_download);
	if (IsElsewhere(path)) {
		int version = InstalledVersions::GetDownloadedVersion(key);
		co_await UntilFree(path);
		if (InstalledVersions::GetDownloadedVersion(key) != version || !listFileDown->contains(key)) {
			CountFile();
			OnInstalled();
			co_return;
		}
	}
	currentPath = path;
	if (path.empty() || !Send(key, file, path)) {
		Log::Error(key + " can't be downloaded to \"" + file.save_path + "\", \"" + file.name_file + "\"");
		co_await NextFrame();
		HandleDownloadError();
		co_return;
	}
	co_await my_request;
	if (!DownloadPaths::GetOwnArchive(file)) {
		DownloadController::Instance()->isServerSilent = my_request->state == HttpState::TimedOut || my_request->state == HttpState::ConnectionTimedOut;
	}
	co_await Until([] { return !ExtractFileController::IsUnpacking(); });
	if (IsUsable(key, file) && PutInPlace(path)) {
		HandleDownloadComplete();
	} else {
		HandleDownloadError();
	}
}

bool DownloadTrigger::Send(const std::string& key, const FileConfigure& file, const std::string& path) {
	return Guard(key, [&] {
		std::string incoming = GetIncomingPath(path);
		Files::MakeFolder(Files::Folder(incoming));
		HttpOptions options{.patience = patience, .file = incoming, .canResume = true, .onProgress = {this, &DownloadTrigger::OnTransferred}};
		if (GameUtils::InSceneDownloadData() && !IsRequired(key)) { // the player waits; the next start goes on with the file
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
bool DownloadTrigger::IsUsable(const std::string& key, const FileConfigure& file) const {
	if (!my_request->IsOk()) {
		Log::Warning(key + " wasn't downloaded: " + my_request->error);
		return false;
	}
	bool isUsable = Guard(key, [&] {
		if (my_request->Header("Content-Type").starts_with("text/html") && !file.name_file.ends_with(".html")) {
			throw Error("A web page came in place of " + file.name_file);
		}
		DownloadDefine::CheckContent(key, file, GetIncomingPath(currentPath));
	});
	if (!isUsable) {
		Guard(key, [&] { Files::Delete(GetIncomingPath(currentPath)); });
	}
	return isUsable;
}

bool DownloadTrigger::PutInPlace(const std::string& path) {
	return Guard("download", [&] {
		Files::MakeFolder(Files::Folder(path));
		Files::Move(GetIncomingPath(path), path);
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

Wait DownloadTrigger::UntilFree(const std::string& path) const {
	auto isFree = [this, path] { return !IsElsewhere(path); };
	return Until(isFree);
}

void DownloadTrigger::HandleDownloadComplete() {
	GameAnalyticManager::TrackingTimeDownloadFile(GetKey());
	CountFile();
	DownloadDefine::RemoveFileDownload(GetKey(), listFileDown, {this, &DownloadTrigger::OnInstalled}, {this, &DownloadTrigger::OnNotInstalled});
}

void DownloadTrigger::CountFile() {
	numFileDownloadDone++;
	onCompleteOne(numFileDownloadDone);
}

void DownloadTrigger::OnInstalled() {
	currentPath.clear();
	if (typeDownload == TypeDownload::DownloadList) {
		listFileDown->erase(keyDownload);
		DownloadNext();
	} else {
		EndSingle("complete_navi", onComplete);
	}
}

// It arrived, but can't be unpacked.
void DownloadTrigger::OnNotInstalled() {
	numFileDownloadDone--;
	HandleDownloadError();
}

void DownloadTrigger::HandleDownloadError() {
	currentPath.clear();
	if (TakeOwnArchive()) {
		return;
	}
	if (typeDownload == TypeDownload::DownloadOneFile) {
		EndSingle("error_navi", onError);
		return;
	}
	if (runError) {
		return;
	}
	runError = true;
	if (SkipFile()) {
		DownloadNext();
	}
}

// The server has a newer file than the one that came with the game, and the player has neither yet. If the newer one can't be had, the
// game's own is taken.
static bool IsOwnNeeded(const std::string& key, const FileConfigure& file) {
	return file.own && InstalledVersions::GetDownloadedVersion(key) == 0;
}

bool DownloadTrigger::TakeOwnArchive() {
	auto file = listFileDown->find(GetKey());
	if (file == listFileDown->end() || !IsOwnNeeded(file->first, file->second)) {
		return false;
	}
	file->second = FileConfigure(*file->second.own);
	StartRoutine(OnDownloadDelayCall(file->first));
	return true;
}

bool DownloadTrigger::IsInReach(const std::string& key, const FileConfigure& file) {
	return GameUtils::HasInternet() || IsOwnNeeded(key, file) || DownloadPaths::GetOwnArchive(file);
}

bool DownloadTrigger::IsInReach(const std::string& key) const {
	auto file = listFileDown->find(key);
	return file != listFileDown->end() && IsInReach(key, file->second);
}

// --- a single file ---

void DownloadTrigger::OnDownloadSingleFile() {
	if (!listFileDown || !IsInReach(nameKey)) {
		onError();
		node->Destroy();
		return;
	}
	StartRoutine(OnDownloadDelayCall(nameKey));
}

void DownloadTrigger::EndSingle(const char* notification, const Action<>& callback) {
	PostAtFrameEnd(notification + nameKey);
	callback();
	node->Destroy();
}

// --- a list ---

void DownloadTrigger::OnDownloadListFile() {
	if (!listFileDown || listFileDown->empty()) {
		node->Destroy();
		return;
	}
	if (numFileDownload == 0) {
		numFileDownload = int(listFileDown->size());
	}
	DownloadNext();
}

void DownloadTrigger::DownloadNext() {
	while (!listFileDown->empty()) {
		keyDownload = listFileDown->begin()->first;
		bool isSilent = DownloadController::Instance()->isServerSilent && !DownloadPaths::GetOwnArchive(listFileDown->begin()->second);
		if (IsInReach(keyDownload) && (!isSilent || IsRequired(keyDownload))) {
			StartRoutine(OnDownloadDelayCall(keyDownload));
			return;
		}
		if (!SkipFile()) {
			return;
		}
	}
	keyDownload.clear();
	onComplete();
	node->Destroy();
}

// The game can't go on without the file.
bool DownloadTrigger::IsRequired(const std::string& key) const {
	auto file = listFileDown->find(key);
	return file != listFileDown->end() && InstalledVersions::GetFileVersion(key) < file->second.require_version;
}

// Leaves out the file in progress. False when the game can't run without it: then the player has to try again.
bool DownloadTrigger::SkipFile() {
	if (IsRequired(keyDownload)) {
		ShowPopupRequireInternet();
		return false;
	}
	runError = false;
	numFileDownloadDone++;
	listFileDown->erase(keyDownload);
	return true;
}

void DownloadTrigger::ShowPopupRequireInternet() {
	if (SceneDownloadData* scene = SceneDownloadData::Instance()) {
		scene->ShowPopupRetry(this);
	}
}

void DownloadTrigger::ReconnectInternet() {
	if (IsInReach(keyDownload)) {
		runError = false;
		OnDownloadListFile();
	} else {
		MonoExtensions::InvokeSafe(this, &DownloadTrigger::ShowPopupRequireInternet, 1);
	}
}
