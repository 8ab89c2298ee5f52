#pragma once

#include "engine/core/Action.h"
#include "engine/scene/Bundle.h"
#include "game/data/AssetModel.h"
#include "game/foundation/SingletonPersistent.h"

#include <map>

class Atlas;

// Loads popups, atlases, map backgrounds and sounds by their keys in the catalogue (AssetBundleSupport). Templates and
// atlases are there before the call returns, sounds some frames later.
//
//	AssetBundleLoader::Instance()->LoadUIBundle("Prefabs/UI/Map/UITopbarMap", Action<Node*>(this, &UITopbarManager::Create));
//
// Some failures call nothing back: don't wait for an answer.
class AssetBundleLoader : public SingletonPersistent<AssetBundleLoader> {
	COMPONENT(AssetBundleLoader, SingletonPersistent<AssetBundleLoader>)
public:
	// --- what the game asks for ---
	// All that is marked as common, when the game starts.
	void LoadAllAssetCommon(Action<> complete);
	bool IsCommonLoaded() const { return isCommonLoaded; }
	// A popup's template by its path. Null when it can't be read; no answer when the catalogue doesn't have it.
	void LoadUIBundle(const std::string& uiName, Action<Node*> onloaded);
	// The same only if it is loaded already; else null.
	Node* LoadUIBundleRuntime(const std::string& uiName);
	// keyDefine is the download that may hold a newer one: "BundleUI", "BundleEvent".
	void LoadAtlasBundle(const std::string& atlasName, const std::string& keyDefine, Action<Atlas*> onLoaded);
	Atlas* LoadAtlasBundleRunTime(const std::string& atlasName, const std::string& keyDefine);
	// A whole bundle, which is closed at the frame's end. The catalogue lists it among the atlases.
	void LoadCustomBundle(const std::string& keyBundle, Action<Bundle*> onLoaded, Action<> onFail = {});
	void LoadBundleEventCL(const std::string& keyBundle, Action<Bundle*> onLoaded, Action<> onFail = {});
	// A popup that the server describes, from a file that was downloaded into the folder.
	void LoadAssetBundleCustom(const std::string& pathRead, const std::string& fileName, const std::string& bundle_name,
		Action<Node*> onloaded, Action<> onloadFail = {});
	// Keeps only this restaurant's background; -1: the current one's.
	void RemoveCacheMap(int current_map = -1);
	void LoadAudioBundleGamePlay(int rest_id, Action<> onLoaded, Action<> onFail = {});

	// --- bundles by their files ---
	// In the background, once for all who ask for the same file meanwhile. Null when it can't be opened.
	void LoadAssetBundleAsync(const std::string& pathAsset, Action<Bundle*> complete);
	Bundle* LoadAssetBundleSync(const std::string& pathAsset);
	// Close a bundle; what was loaded from it stays. The first is a routine that waits for the frame's end.
	Routine UnloadAssetBundle(Ref<Bundle> bundle);
	void NewUnloadAssetBundle(Bundle* bundle);
	void ReleaseCachedBundle();

	// Load one thing from a bundle, or all of a kind, in the background. What isn't there is null or none, and is logged.
	template <class T>
	void LoadAssetFromBundleAsync(Bundle* bundle, const std::string& assetName, Action<T*> complete);
	template <class T>
	void LoadAllAssetsFromBundleAsync(Bundle* bundle, Action<const std::vector<T*>&> complete);

private:
	Routine EnLoadAssetBundleAsync(std::string pathAsset, Action<Bundle*> complete);
	Bundle* TryGetBundleFromCached(const std::string& path);
	void TryAddBundleToCached(const std::string& path, Bundle* bundle);
	bool TryAddLoadingBundle(const std::string& path, Action<Bundle*> callback);
	void FinishLoadBundle(const std::string& path, Bundle* bundle);

	// Hands over the bundle, or one opened anew if somebody has closed it meanwhile.
	static void Use(Bundle* bundle, const std::string& path, const std::function<void(Bundle& bundle)>& use);
	static void ReportMissing(const std::string& path, const std::string& assetName);
	static void ReportMissing(const std::string& path, const std::type_info& kind);

	// The four parts of the common content. Each reports once.
	void LoadListBgMapCommon(Action<> onDone);
	void LoadListAudioCommon(Action<> onDone);
	void LoadListUiCommon(Action<> onDone);
	void LoadListAtlasCommon(Action<> onDone);
	template <class T>
	void ReadSingleBundleInList(const AssetModel& line, const std::string& path, std::map<std::string, Ref<T>>& kept, Action<> onDone);
	void WaitLoad(int current, const Action<>& complete);

	bool isCommonLoaded = false;
	std::map<std::string, Ref<Bundle>> cachedBundle;
	std::map<std::string, std::vector<Action<Bundle*>>> loadingBundle; // who else waits for a file that is being opened

	// --- nothing calls these yet ---
public:
	// The background of a restaurant's page of the map. No answer when there is none.
	void LoadBundleBgMap(int mapId, Action<Node*> onloaded);
	// Open a bundle, and don't keep it open for others: the first two at once, the last one as a routine in the background.
	void GetMyAssetBundle(const std::string& pathAsset, Action<Bundle*> returnAssetBundle, Action<> onComplete = {}, Action<> onError = {});
	void OnGetAssetBundle(const std::string& pathAsset, Action<Bundle*> returnAssetBundle, Action<> onComplete = {}, Action<> onError = {});
	Routine GetMyAssetBundle1(std::string pathAsset, Action<Bundle*> returnAssetBundle, Action<> onComplete = {}, Action<> onError = {});
};

template <class T>
void AssetBundleLoader::LoadAssetFromBundleAsync(Bundle* bundle, const std::string& assetName, Action<T*> complete) {
	StartRoutine([bundle = Ref<Bundle>(bundle), path = bundle->path, assetName, complete]() -> Routine {
		co_await Bundle::Turn();
		T* asset = nullptr;
		Use(bundle, path, [&](Bundle& open) { asset = open.template Load<T>(assetName); });
		if (!asset) {
			ReportMissing(path, assetName);
		}
		complete(asset);
	});
}

template <class T>
void AssetBundleLoader::LoadAllAssetsFromBundleAsync(Bundle* bundle, Action<const std::vector<T*>&> complete) {
	StartRoutine([bundle = Ref<Bundle>(bundle), path = bundle->path, complete]() -> Routine {
		co_await Bundle::Turn();
		std::vector<T*> assets;
		Use(bundle, path, [&](Bundle& open) { assets = open.template LoadAll<T>(); });
		if (assets.empty()) {
			ReportMissing(path, typeid(T));
		}
		complete(assets);
	});
}
