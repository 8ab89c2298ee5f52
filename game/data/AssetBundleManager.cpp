#include "game/data/AssetBundleManager.h"

#include "engine/core/Node.h"
#include "engine/drawing/Sprite.h"
#include "engine/storage/Files.h"
#include "engine/values/Strings.h"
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
}
