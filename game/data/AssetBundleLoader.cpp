#include "game/data/AssetBundleLoader.h"

#include "engine/drawing/Sprite.h"
#include "engine/sound/AudioClip.h"
#include "engine/storage/Files.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/AssetBundleDefine.h"
#include "game/data/AssetBundleGamePlay.h"
#include "game/data/AssetBundleSupport.h"
#include "game/data/AudioClips.h"
#include "game/data/PlayedLevel.h"
#include "game/foundation/Logger.h"

#include <boost/core/demangle.hpp>

#include <algorithm>

REGISTER(AssetBundleLoader)

using Support = AssetBundleSupport;

// What is kept under the key: null means that it was looked for and isn't there. Nothing when it was never loaded, or has
// been destroyed since.
template <class T>
static std::optional<T*> FindKept(const std::map<std::string, Ref<T>>& kept, const std::string& key) {
	auto place = kept.find(key);
	if (place == kept.end() || (place->second.WasSet() && !place->second.IsAlive())) {
		return std::nullopt;
	}
	return place->second.Get();
}

// Unless something is kept under that key already.
template <class T>
static void Keep(std::map<std::string, Ref<T>>& kept, const std::string& key, T* object) {
	if (!FindKept(kept, key)) {
		kept[key] = object;
	}
}

// Gives a copy of the line, because a callback may read the catalogue anew.
template <class Test>
static std::optional<AssetModel> FindLine(const std::vector<AssetModel>& lines, Test test) {
	auto line = std::find_if(lines.begin(), lines.end(), test);
	return line == lines.end() ? std::nullopt : std::optional(*line);
}

static std::optional<AssetModel> FindAtlasLine(const std::string& key) {
	return FindLine(Support::ListAtlasModel, [&key](const AssetModel& line) { return line.key_bundle == key; });
}

// --- bundles ---

void AssetBundleLoader::LoadAssetBundleAsync(const std::string& pathAsset, Action<Bundle*> complete) {
	Logger::Instance()->Debug<AssetBundleLoader>("LoadAssetBundleAsync pathAsset={0}", pathAsset);
	StartRoutine(EnLoadAssetBundleAsync(pathAsset, complete));
}

Routine AssetBundleLoader::EnLoadAssetBundleAsync(std::string pathAsset, Action<Bundle*> complete) {
	if (Bundle* open = TryGetBundleFromCached(pathAsset)) {
		complete(open);
		co_return;
	}
	if (!TryAddLoadingBundle(pathAsset, complete)) {
		co_return;
	}
	co_await Bundle::Turn();
	Bundle* open = TryGetBundleFromCached(pathAsset); // LoadAssetBundleSync may have opened it meanwhile
	Ref<Bundle> bundle = open ? open : Bundle::Open(pathAsset);
	FinishLoadBundle(pathAsset, bundle);
	if (!bundle.WasSet()) {
		Logger::Instance()->Error<AssetBundleLoader>("Load async bundle pathAsset = {0} error !!!!", pathAsset);
	}
	complete(bundle);
}

Bundle* AssetBundleLoader::TryGetBundleFromCached(const std::string& path) {
	return FindKept(cachedBundle, path).value_or(nullptr);
}

void AssetBundleLoader::TryAddBundleToCached(const std::string& path, Bundle* bundle) {
	if (bundle) {
		Keep(cachedBundle, path, bundle);
	}
}

bool AssetBundleLoader::TryAddLoadingBundle(const std::string& path, Action<Bundle*> callback) {
	auto [waiting, isFirst] = loadingBundle.try_emplace(path);
	if (!isFirst) {
		waiting->second.push_back(std::move(callback));
	}
	return isFirst;
}

void AssetBundleLoader::FinishLoadBundle(const std::string& path, Bundle* bundle) {
	TryAddBundleToCached(path, bundle);
	Ref<Bundle> opened = bundle;
	auto waiting = loadingBundle.extract(path);
	for (size_t i = 0; !waiting.empty() && i < waiting.mapped().size(); i++) {
		Guard("a bundle's callback", [&] { waiting.mapped()[i](opened); });
	}
}

Bundle* AssetBundleLoader::LoadAssetBundleSync(const std::string& pathAsset) {
	if (Bundle* open = TryGetBundleFromCached(pathAsset)) {
		return open;
	}
	Ref<Bundle> bundle = Bundle::Open(pathAsset);
	FinishLoadBundle(pathAsset, bundle);
	return bundle;
}

Routine AssetBundleLoader::UnloadAssetBundle(Ref<Bundle> bundle) {
	co_await EndOfFrame();
	NewUnloadAssetBundle(bundle);
}

void AssetBundleLoader::NewUnloadAssetBundle(Bundle* bundle) {
	if (bundle) {
		bundle->Unload(false);
	}
}

void AssetBundleLoader::ReleaseCachedBundle() {
	for (const auto& [path, bundle] : std::exchange(cachedBundle, {})) {
		NewUnloadAssetBundle(bundle);
	}
}

void AssetBundleLoader::Use(Bundle* bundle, const std::string& path, const std::function<void(Bundle& bundle)>& use) {
	Bundle* open = bundle ? bundle : Bundle::Open(path);
	if (open) {
		use(*open);
	}
	if (open && !bundle) {
		open->Unload(false);
	}
}

void AssetBundleLoader::ReportMissing(const std::string& path, const std::string& assetName) {
	Logger::Instance()->Error<AssetBundleLoader>("Load async asset = {0} from bundle {1} error !!!!", assetName, Files::Stem(path));
}

void AssetBundleLoader::ReportMissing(const std::string& path, const std::type_info& kind) {
	Logger::Instance()->Error<AssetBundleLoader>("Load async all assets type {0} from bundle {1} error !!!!", boost::core::demangle(kind.name()), Files::Stem(path));
}

// --- the common content ---

void AssetBundleLoader::LoadAllAssetCommon(Action<> complete) {
	Action<> report(this, [this, complete, current = std::make_shared<int>(0)] { WaitLoad(++*current, complete); });
	LoadListBgMapCommon(report);
	LoadListAudioCommon(report);
	LoadListUiCommon(report);
	LoadListAtlasCommon(report);
}

void AssetBundleLoader::WaitLoad(int current, const Action<>& complete) {
	if (current == 4) {
		ReleaseCachedBundle();
		isCommonLoaded = true;
		complete();
	}
}

// Reports once after so many calls; at once when there is nothing to wait for.
static Action<> CountDown(size_t count, const Action<>& onDone) {
	if (count == 0) {
		onDone();
	}
	return [onDone, left = std::make_shared<size_t>(count)] {
		if (--*left == 0) {
			onDone();
		}
	};
}

template <class T>
void AssetBundleLoader::ReadSingleBundleInList(const AssetModel& line, const std::string& path, std::map<std::string, Ref<T>>& kept, Action<> onDone) {
	LoadAssetBundleAsync(path, {this, [this, line, &kept, onDone](Bundle* bundle) {
		if (!bundle) {
			onDone();
			return;
		}
		LoadAssetFromBundleAsync<T>(bundle, line.bundle_name, [line, &kept, onDone](T* asset) {
			if (asset) {
				Keep(kept, line.key_bundle, asset);
			}
			onDone();
		});
	}});
}

void AssetBundleLoader::LoadListBgMapCommon(Action<> onDone) {
	if (!Support::mapCommon) {
		onDone();
		return;
	}
	AssetModel line = *Support::mapCommon;
	std::string path = Support::GetReadPathIgnoreVersion(line, AssetBundleGamePlay::GetRestaurantBundleName(line.id_res));
	ReadSingleBundleInList(line, path, Support::ListBundleMap, onDone);
}

void AssetBundleLoader::LoadListAudioCommon(Action<> onDone) {
	Action<> onRead = CountDown(Support::audioCommon.size(), onDone);
	for (const AssetModel& line : std::vector(Support::audioCommon)) {
		LoadAssetBundleAsync(Support::GetReadPathRequireVersion(line, AssetBundleDefine::KEY_BUNDLE_UI), {this, [this, onRead](Bundle* bundle) {
			if (!bundle) {
				onRead();
				return;
			}
			LoadAllAssetsFromBundleAsync<AudioClip>(bundle, [onRead](const std::vector<AudioClip*>& clips) {
				for (AudioClip* clip : clips) {
					Keep(AudioClips::list_clip_basic, clip->name, clip);
				}
				onRead();
			});
		}});
	}
}

void AssetBundleLoader::LoadListUiCommon(Action<> onDone) {
	Action<> onRead = CountDown(Support::uiCommon.size(), onDone);
	for (const AssetModel& line : std::vector(Support::uiCommon)) {
		ReadSingleBundleInList(line, Support::GetReadPathRequireVersion(line, AssetBundleDefine::KEY_BUNDLE_UI), Support::ListBundleUI, onRead);
	}
}

void AssetBundleLoader::LoadListAtlasCommon(Action<> onDone) {
	Action<> onRead = CountDown(Support::atlasCommon.size(), onDone);
	for (const AssetModel& line : std::vector(Support::atlasCommon)) {
		ReadSingleBundleInList(line, Support::GetReadPathRequireVersion(line, AssetBundleDefine::KEY_BUNDLE_UI), Support::ListBundleAtlas, onRead);
	}
}

// --- popups ---

void AssetBundleLoader::LoadUIBundle(const std::string& uiName, Action<Node*> onloaded) {
	std::string nameKey = Files::Name(uiName);
	if (auto kept = FindKept(Support::ListBundleUI, nameKey)) {
		Support::RemoveBundleLoading(uiName);
		onloaded(*kept);
		return;
	}
	auto line = FindLine(Support::ListUIModel, [&nameKey](const AssetModel& line) { return line.key_bundle == nameKey; });
	if (!line || Support::CheckBundleIsReading(uiName)) {
		return;
	}
	Support::AddBundleLoading(uiName);
	Node* original = nullptr;
	if (Ref<Bundle> bundle = LoadAssetBundleSync(Support::GetReadPathRequireVersion(*line, AssetBundleDefine::KEY_BUNDLE_UI))) {
		original = bundle->Load<Node>(line->bundle_name);
		if (line->type == BundleType::Common) {
			Keep(Support::ListBundleUI, nameKey, original);
		}
		NewUnloadAssetBundle(bundle);
	}
	Support::RemoveBundleLoading(uiName);
	onloaded(original);
}

Node* AssetBundleLoader::LoadUIBundleRuntime(const std::string& uiName) {
	return FindKept(Support::ListBundleUI, Files::Name(uiName)).value_or(nullptr);
}

void AssetBundleLoader::LoadAssetBundleCustom(const std::string& pathRead, const std::string& fileName, const std::string& bundle_name,
	Action<Node*> onloaded, Action<> onloadFail) {
	if (auto kept = FindKept(Support::ListBundleUI, bundle_name)) {
		onloaded(*kept);
		return;
	}
	// The server names the file.
	auto path = Files::Inside(Files::Data(), Files::Join(pathRead, fileName));
	Bundle* bundle = path ? Bundle::Open(*path) : nullptr;
	if (!bundle) {
		onloadFail();
		return;
	}
	Node* original = bundle->Load<Node>(bundle_name);
	Keep(Support::ListBundleUI, bundle_name, original);
	StartRoutine(UnloadAssetBundle(bundle));
	original ? onloaded(original) : onloadFail();
}

// --- atlases and whole bundles ---

void AssetBundleLoader::LoadAtlasBundle(const std::string& atlasName, const std::string& keyDefine, Action<Atlas*> onLoaded) {
	if (auto kept = FindKept(Support::ListBundleAtlas, atlasName)) {
		onLoaded(*kept);
		return;
	}
	auto line = FindAtlasLine(atlasName);
	Bundle* bundle = line ? Bundle::Open(Support::GetReadPathRequireVersion(*line, keyDefine)) : nullptr;
	if (bundle) {
		Atlas* atlas = bundle->Load<Atlas>(line->bundle_name);
		Keep(Support::ListBundleAtlas, atlasName, atlas);
		StartRoutine(UnloadAssetBundle(bundle));
		onLoaded(atlas);
	}
}

Atlas* AssetBundleLoader::LoadAtlasBundleRunTime(const std::string& atlasName, const std::string&) {
	return FindKept(Support::ListBundleAtlas, atlasName).value_or(nullptr);
}

void AssetBundleLoader::LoadCustomBundle(const std::string& keyBundle, Action<Bundle*> onLoaded, Action<> onFail) {
	auto line = FindAtlasLine(keyBundle);
	Bundle* bundle = line ? Bundle::Open(Support::GetReadPathIgnoreVersion(*line, AssetBundleDefine::KEY_BUNDLE_UI)) : nullptr;
	if (!bundle) {
		onFail();
		return;
	}
	StartRoutine(UnloadAssetBundle(bundle));
	onLoaded(bundle);
}

void AssetBundleLoader::LoadBundleEventCL(const std::string& keyBundle, Action<Bundle*> onLoaded, Action<> onFail) {
	LoadCustomBundle(keyBundle, onLoaded, onFail);
}

// --- restaurants ---

void AssetBundleLoader::RemoveCacheMap(int current_map) {
	int current = current_map == -1 ? PlayedLevel::CurrentRestaurant : current_map;
	for (int id : APIItemMapSupport::ListIdMap) {
		if (id != current) {
			Support::ListBundleMap.erase("PrefabMap" + std::to_string(id));
		}
	}
}

void AssetBundleLoader::LoadAudioBundleGamePlay(int rest_id, Action<> onLoaded, Action<> onFail) {
	if (rest_id != AudioClips::Cache_RestID) {
		AudioClips::list_clip_game_play.clear();
		AudioClips::Cache_RestID = rest_id;
	}
	if (!AudioClips::list_clip_game_play.empty()) {
		onLoaded();
		return;
	}
	auto line = FindLine(Support::ListAudioModel, [rest_id](const AssetModel& line) { return line.id_res == rest_id; });
	if (!line) {
		Logger::Instance()->Error<AssetBundleLoader>("LoadAudioBundleGamePlay Error assetModel is null rest_id = {0}", rest_id);
		onFail();
		return;
	}
	std::string path = Support::GetReadPathIgnoreVersion(*line, AssetBundleGamePlay::GetRestaurantBundleName(rest_id));
	LoadAssetBundleAsync(path, {this, [this, rest_id, onLoaded, onFail](Bundle* bundle) {
		if (!bundle) {
			Logger::Instance()->Error<AssetBundleLoader>("LoadAudioBundleGamePlay Error  rest_id = {0}", rest_id);
			onFail();
			return;
		}
		LoadAllAssetsFromBundleAsync<AudioClip>(bundle, {this, [this, rest_id, onLoaded](const std::vector<AudioClip*>& clips) {
			for (AudioClip* clip : clips) {
				// Another restaurant may have been asked for meanwhile.
				if (AudioClips::Cache_RestID == rest_id) {
					Keep(AudioClips::list_clip_game_play, clip->name, clip);
				}
			}
			ReleaseCachedBundle();
			onLoaded();
		}});
	}});
}

// --- nothing calls these yet ---

void AssetBundleLoader::LoadBundleBgMap(int mapId, Action<Node*> onloaded) {
	auto line = FindLine(Support::ListBgMapModel, [mapId](const AssetModel& line) { return line.id_res == mapId; });
	if (!line || Support::CheckMapLoading(mapId)) {
		return;
	}
	Support::AddBundleMapLoading(mapId);
	auto kept = FindKept(Support::ListBundleMap, line->key_bundle);
	Node* background = kept.value_or(nullptr);
	Bundle* bundle = kept ? nullptr : Bundle::Open(Support::GetReadPathIgnoreVersion(*line, AssetBundleGamePlay::GetRestaurantBundleName(mapId)));
	if (bundle) {
		background = bundle->Load<Node>(line->bundle_name);
		Keep(Support::ListBundleMap, line->key_bundle, background);
		StartRoutine(UnloadAssetBundle(bundle));
	}
	Support::RemoveMapLoading(mapId);
	if (background) {
		onloaded(background);
	}
}

void AssetBundleLoader::GetMyAssetBundle(const std::string& pathAsset, Action<Bundle*> returnAssetBundle, Action<> onComplete, Action<> onError) {
	Bundle* bundle = Bundle::Open(pathAsset);
	if (!bundle) {
		onError();
		return;
	}
	returnAssetBundle(bundle);
	onComplete();
}

void AssetBundleLoader::OnGetAssetBundle(const std::string& pathAsset, Action<Bundle*> returnAssetBundle, Action<> onComplete, Action<> onError) {
	GetMyAssetBundle(pathAsset, returnAssetBundle, onComplete, onError);
}

Routine AssetBundleLoader::GetMyAssetBundle1(std::string pathAsset, Action<Bundle*> returnAssetBundle, Action<> onComplete, Action<> onError) {
	co_await EndOfFrame();
	co_await Bundle::Turn();
	GetMyAssetBundle(pathAsset, returnAssetBundle, onComplete, onError);
}
