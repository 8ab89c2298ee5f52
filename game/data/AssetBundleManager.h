#pragma once

#include "engine/core/Action.h"
#include "engine/scene/Bundle.h"
#include "game/foundation/SingletonTiny.h"

#include <map>

class Atlas;
class Node;

namespace QuillBarrow {
	// Keeps the bundles of a level's content open while they are needed: kitchen items, customers, tutorials. They are asked
	// for by their paths, whatever the case of the letters: a file, one in the folder of downloaded bundles, or a built-in text.
	//
	//	AssetBundleManager::LoadError error;
	//	Node* timer = AssetBundleManager::Instance()->LoadGameObject(path, "Timer", error);
	class AssetBundleManager : public SingletonTiny<AssetBundleManager> {
	public:
		enum class LoadError : int { None, FileNotFound, LoadBundleFail, AssetNotFound };

		std::string GetDir(bool withSeparator = false) const;
		// Empty when there is no such file.
		std::string GetRealFilepath(const std::string& filepath_or_filename) const;

		// Null when it isn't open.
		Bundle* GetLoadedBundle(const std::string& path) const;
		void AddLoadedBundle(Bundle* bundle, const std::string& path);

		// Null when there is no such thing, and the error tells why. Null without an error: it is of another kind or damaged.
		Object* LoadAsset(const std::string& path, const std::string& assetName, LoadError& error);
		Node* LoadGameObject(const std::string& path, const std::string& assetName, LoadError& error);
		Atlas* LoadSpriteAtlas(const std::string& path, const std::string& assetName, LoadError& error);

		// Closes every bundle of the game, also those that others have opened.
		void Dispose(bool unloadAllObjects);

	private:
		// The file to open, which may be a built-in text. Empty when there is none.
		std::string FindSource(const std::string& path) const;
		Bundle* OpenFor(const std::string& path, const std::string& assetName, LoadError& error);

		std::map<std::string, Ref<Bundle>> loadeds; // by path in small letters

		// --- nothing calls these yet ---
	public:
		// The names in a bundle, which must be open.
		std::vector<std::string> GetAllAssetNames(const std::string& path) const;
		// Null when there is no such thing, and the error tells why. Null without an error: it is of another kind or damaged.
		TextAsset* LoadTextAsset(const std::string& path, const std::string& assetName, LoadError& error);
		// In the background; null when there is no such thing.
		void LoadAssetAsync(const std::string& path, const std::string& assetName, Action<Object*> onDone);
		void LoadGameObjectAsync(const std::string& path, const std::string& assetName, Action<Node*> onDone);
		void LoadSpriteAtlasAsync(const std::string& path, const std::string& assetName, Action<Atlas*> onDone);
		void Unload(const std::string& path, bool unloadAllLoadedObjects);

	private:
		struct Request {
			std::string assetName;
			Action<Object*> onDone;
		};

		Routine LoadInBackground(std::string path, std::string source);
		void Answer(const std::string& path, Bundle* bundle);

		std::map<std::string, std::vector<Request>> onDoneList; // who waits for a bundle, by its path as it was given
	};

	std::string ToText(AssetBundleManager::LoadError error);
}
