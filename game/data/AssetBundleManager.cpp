#include "game/data/AssetBundleManager.h"

#include "engine/core/Node.h"
#include "engine/drawing/Sprite.h"
#include "engine/storage/Files.h"
#include "engine/values/Strings.h"
#include "game/foundation/ExceptionMan.h"
#include "game/foundation/MonoManager.h"
#include "game/foundation/Utilities.Files.h"

namespace QuillBarrow {
	std::string ToText(AssetBundleManager::LoadError error) {
		static constexpr const char* names[] = {"None", "FileNotFound", "LoadBundleFail", "AssetNotFound"};
		return names[int(error)];
	}

	// --- files ---

	std::string AssetBundleManager::GetDir(bool withSeparator) const {
		return Files::Join(Files::Data(), Utilities::ASSET_BUNDLE_FOLDER_NAME) + (withSeparator ? "/" : "");
	}

	std::string AssetBundleManager::GetRealFilepath(const std::string& filepath_or_filename) const {
		for (const std::string& path : {filepath_or_filename, GetDir(true) + filepath_or_filename}) {
			if (Files::Exists(path)) {
				return path;
			}
		}
		return "";
	}

	std::string AssetBundleManager::FindSource(const std::string& path) const {
		std::string file = GetRealFilepath(path);
		return file.empty() ? Files::Resource(path) : file;
	}

	// --- open bundles ---

	Bundle* AssetBundleManager::GetLoadedBundle(const std::string& path) const {
		auto loaded = loadeds.find(Strings::ToLower(path));
		return loaded == loadeds.end() ? nullptr : loaded->second.Get();
	}

	void AssetBundleManager::AddLoadedBundle(Bundle* bundle, const std::string& path) {
		std::string key = Strings::ToLower(path);
		if (!bundle || path.empty() || GetLoadedBundle(path)) {
			Log::Error("AddLoadedBundle fail (already contains this bundle): " + (bundle ? Files::Stem(bundle->path) : "") + " | " + key);
			return;
		}
		loadeds[key] = bundle;
	}

	void AssetBundleManager::Dispose(bool unloadAllObjects) {
		loadeds.clear();
		onDoneList.clear();
		Bundle::UnloadAll(unloadAllObjects);
	}

	// --- loading ---

	Bundle* AssetBundleManager::OpenFor(const std::string& path, const std::string& assetName, LoadError& error) {
		Bundle* bundle = GetLoadedBundle(path);
		if (!bundle) {
			std::string source = FindSource(path);
			bundle = source.empty() ? nullptr : Bundle::Open(source);
			if (!bundle) {
				error = source.empty() ? LoadError::FileNotFound : LoadError::LoadBundleFail;
				return nullptr;
			}
			AddLoadedBundle(bundle, path);
		}
		error = bundle->Contains(assetName) ? LoadError::None : LoadError::AssetNotFound;
		return bundle;
	}

	Object* AssetBundleManager::LoadAsset(const std::string& path, const std::string& assetName, LoadError& error) {
		Bundle* bundle = OpenFor(path, assetName, error);
		return bundle ? bundle->Load(assetName) : nullptr;
	}

	Node* AssetBundleManager::LoadGameObject(const std::string& path, const std::string& assetName, LoadError& error) {
		Bundle* bundle = OpenFor(path, assetName, error);
		return bundle ? bundle->Load<Node>(assetName) : nullptr;
	}

	Atlas* AssetBundleManager::LoadSpriteAtlas(const std::string& path, const std::string& assetName, LoadError& error) {
		Bundle* bundle = OpenFor(path, assetName, error);
		return bundle ? bundle->Load<Atlas>(assetName) : nullptr;
	}

	//?? empty now: loading in the background 

	// --- nothing calls these yet ---

	std::vector<std::string> AssetBundleManager::GetAllAssetNames(const std::string& path) const {
		Bundle* bundle = GetLoadedBundle(path);
		if (!bundle) {
			Log::Error(GlobalQuills::ExceptionMan::ConvertParamsLogToString("GetAllAssetNames", "Bundle not loaded!", path));
			return {};
		}
		return bundle->GetNames();
	}

	void AssetBundleManager::Unload(const std::string& path, bool unloadAllLoadedObjects) {
		if (Bundle* bundle = GetLoadedBundle(path)) {
			loadeds.erase(Strings::ToLower(path));
			bundle->Unload(unloadAllLoadedObjects);
		}
	}

	TextAsset* AssetBundleManager::LoadTextAsset(const std::string& path, const std::string& assetName, LoadError& error) {
		Bundle* bundle = OpenFor(path, assetName, error);
		return bundle ? bundle->Load<TextAsset>(assetName) : nullptr;
	}

	void AssetBundleManager::LoadAssetAsync(const std::string& path, const std::string& assetName, Action<Object*> onDone) {
		auto [waiting, isFirst] = onDoneList.try_emplace(path);
		waiting->second.push_back({assetName, onDone});
		if (!isFirst) {
			return;
		}
		std::string source = FindSource(path);
		if (source.empty() && !GetLoadedBundle(path)) {
			Log::Error("Filepath not existed at LoadAssetAsync! " + path);
			Answer(path, nullptr);
			return;
		}
		MonoManager::RunCoroutine(LoadInBackground(path, source));
	}

	Routine AssetBundleManager::LoadInBackground(std::string path, std::string source) {
		co_await Bundle::Turn();
		if (!onDoneList.contains(path)) {
			co_return; // the level is over
		}
		Bundle* bundle = GetLoadedBundle(path);
		if (!bundle && (bundle = Bundle::Open(source))) {
			AddLoadedBundle(bundle, path);
		} else if (!bundle) {
			Log::Error("Load bundle fail at LoadAssetAsync! " + source);
		}
		Answer(path, bundle);
	}

	void AssetBundleManager::Answer(const std::string& path, Bundle* bundle) {
		Ref<Bundle> opened = bundle;
		auto waiting = onDoneList.extract(path);
		for (const Request& request : waiting.mapped()) {
			Guard("a bundle's callback", [&] { request.onDone(opened ? opened->Load(request.assetName) : nullptr); });
		}
	}

	void AssetBundleManager::LoadGameObjectAsync(const std::string& path, const std::string& assetName, Action<Node*> onDone) {
		LoadAssetAsync(path, assetName, [onDone](Object* asset) { onDone(dynamic_cast<Node*>(asset)); });
	}

	void AssetBundleManager::LoadSpriteAtlasAsync(const std::string& path, const std::string& assetName, Action<Atlas*> onDone) {
		LoadAssetAsync(path, assetName, [onDone](Object* asset) { onDone(dynamic_cast<Atlas*>(asset)); });
	}
}
