#include "engine/core/Node.h"
#include "engine/drawing/Sprite.h"
#include "engine/values/Strings.h"
#include "game/data/AssetBundleManager.h"
#include "game/foundation/ExceptionMan.h"
#include "game/foundation/MonoManager.h"

namespace QuillBarrow {
	std::vector<std::string> AssetBundleManager::GetAllAssetNames(const std::string& path) const {
		Bundle* bundle = GetLoadedBundle(path);
		if (!bundle) {
			Log::Error(GlobalQuills::ExceptionMan::ConvertParamsLogToString("GetAllAssetNames", "Bundle not loaded!", path));
			return {};
		}
		return bundle->GetNames();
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

	void AssetBundleManager::LoadGameObjectAsync(const std::string& path, const std::string& assetName, Action<Node*> onDone) {
		LoadAssetAsync(path, assetName, [onDone](Object* asset) { onDone(dynamic_cast<Node*>(asset)); });
	}

	void AssetBundleManager::LoadSpriteAtlasAsync(const std::string& path, const std::string& assetName, Action<Atlas*> onDone) {
		LoadAssetAsync(path, assetName, [onDone](Object* asset) { onDone(dynamic_cast<Atlas*>(asset)); });
	}

	void AssetBundleManager::Unload(const std::string& path, bool unloadAllLoadedObjects) {
		if (Bundle* bundle = GetLoadedBundle(path)) {
			loadeds.erase(Strings::ToLower(path));
			bundle->Unload(unloadAllLoadedObjects);
		}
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
}
