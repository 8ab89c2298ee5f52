#include "game/data/DownloadDefine.h"

#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/analytics/FirebaseController.h"
#include "game/data/AssetBundleDefine.h"
#include "game/data/AssetBundleSupport.h"
#include "game/data/DataManager.h"
#include "game/data/DownloadController.h"
#include "game/data/ExtractFileController.h"
#include "game/data/GameUtils.Rules.h"

#include <algorithm>

namespace {
	constexpr const char* BUILT_IN_MANIFEST = "remote_configure.json";
	constexpr int64_t LARGEST_TEXT = 64 << 20;

	FileConfigures ParseManifest(const std::string& text, const std::string& source) {
		std::optional<FileConfigures> files = Json::Read<FileConfigures>(text, source);
		if (!files) {
			throw Error(source + " is empty");
		}
		return std::move(*files);
	}

	std::string ReadSmallText(const std::string& path) {
		if (Files::Size(path) > LARGEST_TEXT) {
			throw Error(path + " is too large");
		}
		return Files::ReadText(path);
	}

	// The manifest's own entry, as the server describes it. Nothing without a usable value.
	std::optional<FileConfigure> FindRemoteManifest() {
		std::optional<std::string> value = FirebaseController::GetRemoteConfigValue(DownloadDefine::KEY_REMOTE_VALUE);
		Log::Info("remote " + value.value_or(""));
		try {
			FileConfigures files = ParseManifest(value.value_or(""), DownloadDefine::KEY_REMOTE_VALUE);
			auto manifest = files.find(DownloadDefine::KEY_REMOTE_CONFIGURE);
			return manifest == files.end() ? std::nullopt : std::optional(manifest->second);
		} catch (const std::exception& error) {
			Log::Info(error.what());
			return {};
		}
	}

	// The copy on the device, or else the one that came with the game.
	void ReadManifest(Action<> onComplete) {
		const FileConfigure& manifest = DownloadDefine::file_remotes;
		Action<> readLocal([name = manifest.name_file, onComplete] { DownloadDefine::ParseFileRemoteLocal(name, onComplete); });
		std::optional<std::string> path = DownloadDefine::GetPath(manifest);
		if (path && Files::Exists(*path)) {
			DownloadDefine::ParseFileRemoteDownload(*path, onComplete, readLocal);
		} else {
			readLocal();
		}
	}

	// What the engine keeps in the same folder, the player's progress above all: no download may touch it.
	bool BelongsToGame(const std::string& path) {
		std::string name = path.substr(Files::Data().size() + 1);
		return std::any_of(std::begin(DownloadDefine::OWN_FILES), std::end(DownloadDefine::OWN_FILES), [&](const char* own) { return name.starts_with(own); });
	}

	template <class List>
	bool Contains(const List& list, int id) {
		return std::find(list.begin(), list.end(), id) != list.end();
	}
}

// --- the manifest ---

void DownloadDefine::GetListFileToDownload(Action<> onCompleteNeedDownload, Action<> onCompleteNoDownload) {
	GetDataFromRemotes([onCompleteNeedDownload, onCompleteNoDownload] {
		if (IsNeedDownload()) {
			onCompleteNeedDownload();
		} else {
			onCompleteNoDownload();
		}
	});
}

void DownloadDefine::GetDataFromRemotes(Action<> OnComplete) {
	ListFileConfigure.clear();
	Log::Info(std::string("remote key") + KEY_REMOTE_VALUE);
	std::optional<FileConfigure> manifest = FindRemoteManifest();
	if (!manifest) {
		ParseFileRemoteLocal(BUILT_IN_MANIFEST, OnComplete);
		return;
	}
	file_remotes = *manifest;
	DownloadController* controller = DownloadController::Instance();
	if (file_remotes.version == GetDownloadedVersion(KEY_REMOTE_CONFIGURE) || !controller) {
		ReadManifest(OnComplete);
		return;
	}
	auto files = std::make_shared<FileConfigures>();
	(*files)[KEY_REMOTE_CONFIGURE] = file_remotes;
	Action<> read([OnComplete] { ReadManifest(OnComplete); });
	controller->OnDownloadSingleFile(files, read, {}, read, KEY_REMOTE_CONFIGURE);
}

void DownloadDefine::ParseFileRemoteDownload(const std::string& path_read, Action<> onFinish, Action<> onFail) {
	try {
		ListFileConfigure = ParseManifest(ReadSmallText(path_read), path_read);
	} catch (const std::exception& error) {
		Log::Warning(error.what());
		onFail();
		return;
	}
	onFinish();
}

void DownloadDefine::ParseFileRemoteLocal(const std::string& file_name, Action<> onFinish) {
	std::string folder = GameUtils::IsNewUserEconomy() ? "JsonConfigureV2" : "JsonConfigure";
	// The server may name a copy that this version of the game doesn't have. Without any, nothing is downloaded.
	for (const std::string& name : {file_name, std::string(BUILT_IN_MANIFEST)}) {
		try {
			std::string path = Files::Resource(folder + "/" + Files::Stem(name));
			if (path.empty()) {
				throw Error("The game has no " + folder + "/" + name);
			}
			ListFileConfigure = ParseManifest(Files::ReadText(path), path);
			break;
		} catch (const std::exception& error) {
			Log::Error(std::string("ParseFileRemoteLocal false ") + error.what());
		}
	}
	onFinish();
}

bool DownloadDefine::IsNeedDownload() {
	try {
		isNeedToDownload = CheckFileNeedDownload();
	} catch (const std::exception& error) {
		Log::Error(std::string("get list file download fail:  ") + error.what());
	}
	return isNeedToDownload;
}

bool DownloadDefine::CheckFileNeedDownload() {
	int newest = OnGetCurrentRestaurant();
	for (const auto& [key, file] : ListFileConfigure) {
		if (file.version <= GetFileVersion(key) || newest < file.res) {
			continue;
		}
		if (ListFileDownload->contains(key)) {
			throw Error(key + " is being downloaded already");
		}
		(*ListFileDownload)[key] = file;
	}
	return !ListFileDownload->empty();
}

int DownloadDefine::OnGetCurrentRestaurant() {
	DataManager* manager = DataManager::Instance();
	return manager ? manager->GetNewestResId() : 1;
}

void DownloadDefine::ClearListFileDownload() {
	ListFileDownload->clear();
	ListFileConfigure.clear();
}

// --- versions ---

int DownloadDefine::GetDownloadedVersion(const std::string& nameKey) {
	DataModel* data = DataManager::GetDataModel();
	return data ? data->downloadKey->GetInt(nameKey) : 0;
}

int DownloadDefine::GetFileVersion(const std::string& nameKey) {
	int version = GetDownloadedVersion(nameKey);
	return version == 0 ? AssetBundleSupport::DEFAULT_VERSION : version;
}

void DownloadDefine::SetKeyDownloadFile(const std::string& keyName, int version) {
	Log::Info("SetKeyDownloadFile " + keyName);
	if (DataModel* data = DataManager::GetDataModel()) {
		data->downloadKey->SetInt(keyName, version);
	}
}

void DownloadDefine::ClearListFileConfigureVersion() {
	DataModel* data = DataManager::GetDataModel();
	if (ListFileConfigure.empty() || !data) {
		return;
	}
	for (const auto& [key, file] : ListFileConfigure) {
		if (GetDownloadedVersion(key) != 0) {
			data->downloadKey->SetInt(key, 0);
		}
	}
	data->downloadKey->SetInt(KEY_REMOTE_CONFIGURE, 0);
	data->downloadKey->SetInt(AssetBundleDefine::KEY_GAME_CONFIGURE, 0);
}

// --- files that have arrived ---

void DownloadDefine::RemoveFileDownload(const std::string& keyName, std::shared_ptr<FileConfigures> fileDown, Action<> onFinish, Action<> onFail) {
	auto found = fileDown->find(keyName);
	if (found == fileDown->end()) {
		Log::Error("not contain keyName " + keyName);
		return;
	}
	FileConfigure file = found->second;
	Action<> finish([keyName, fileDown, version = file.version, onFinish] {
		fileDown->erase(keyName);
		SetKeyDownloadFile(keyName, version);
		onFinish();
	});
	if (file.is_zip != 1) {
		finish();
		return;
	}
	Action<> fail([keyName, fileDown, onFinish, onFail] {
		if (onFail) {
			onFail();
			return;
		}
		fileDown->erase(keyName);
		onFinish();
	});
	ExtractFileController* extractor = ExtractFileController::Instance();
	if (!extractor) {
		Log::Error("unzip error there is no ExtractFileController");
		fail();
		return;
	}
	Action<> unzipped([name = file.name_file, finish] {
		Log::Warning("done unzip " + name);
		finish();
	});
	extractor->StartUnzip(file.name_file, file.save_path, unzipped, fail, file.clear_path);
}

std::optional<std::string> DownloadDefine::GetPathBelowData(const std::string& path) {
	std::optional<std::string> result = Files::Inside(Files::Data(), path);
	return result && *result != Files::Data() && !BelongsToGame(*result) ? result : std::nullopt;
}

std::optional<std::string> DownloadDefine::GetPath(const FileConfigure& file) {
	if (file.name_file.empty() || file.save_path.starts_with('/') || Files::Name(file.name_file) != file.name_file) {
		return {};
	}
	return GetPathBelowData(Files::Join(file.save_path, file.name_file));
}

void DownloadDefine::CheckContent(const std::string& keyName, const FileConfigure& file, const std::string& path) {
	if (keyName == KEY_REMOTE_CONFIGURE) {
		ParseManifest(ReadSmallText(path), file.name_file);
	} else if (file.is_zip != 1 && file.name_file.ends_with(".json")) {
		Json::Parse(ReadSmallText(path), file.name_file);
	}
}

// --- restaurants that the map downloads ---

void DownloadDefine::AddToListQueueDownload(int rest_id) {
	if (!IsQueueDownload(rest_id)) {
		listDownloadQueueRest.push_back(rest_id);
	}
}

void DownloadDefine::AddFirstQueueDownload(int rest_id) {
	if (!IsQueueDownload(rest_id)) {
		listDownloadQueueRest.insert(listDownloadQueueRest.begin(), rest_id);
	}
}

void DownloadDefine::RemoveFromListQueueDownload(int rest_id) {
	Log::Error("RemoveFromListQueueDownload " + std::to_string(rest_id));
	std::erase(listDownloadQueueRest, rest_id);
}

bool DownloadDefine::IsQueueDownload(int restId) {
	return Contains(listDownloadQueueRest, restId);
}

void DownloadDefine::ClearListQueueDownload() {
	listDownloadQueueRest.clear();
}

void DownloadDefine::AddRestaurantToList(int idRes) {
	if (!CheckHasDownloadCurrentRes(idRes)) {
		ListIDDownloadMapRestaurant.push_back(idRes);
	}
}

bool DownloadDefine::CheckHasDownloadCurrentRes(int idRes) {
	return Contains(ListIDDownloadMapRestaurant, idRes);
}

int DownloadDefine::GetCurrentIndex() {
	return ListIDDownloadMapRestaurant.empty() ? -1 : ListIDDownloadMapRestaurant.front();
}

void DownloadDefine::RemoveCurrentIndex() {
	if (!ListIDDownloadMapRestaurant.empty()) {
		ListIDDownloadMapRestaurant.erase(ListIDDownloadMapRestaurant.begin());
	}
}

void DownloadDefine::ClearListRestaurantDownload() {
	ListIDDownloadMapRestaurant.clear();
}
