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
		// Where the file is; empty when there is none.
		std::string GetRealFilepath(const std::string& filepath_or_filename) const;

		// Null when it isn't open.
		Bundle* GetLoadedBundle(const std::string& path) const;
		void AddLoadedBundle(Bundle* bundle, const std::string& path);
		// Of an open bundle only.
		std::vector<std::string> GetAllAssetNames(const std::string& path) const;

		// Null when there is no such thing, and the error tells why. Null without an error means that it is of another kind.
		Object* LoadAsset(const std::string& path, const std::string& assetName, LoadError& error);
		Node* LoadGameObject(const std::string& path, const std::string& assetName, LoadError& error);
		Atlas* LoadSpriteAtlas(const std::string& path, const std::string& assetName, LoadError& error);
		TextAsset* LoadTextAsset(const std::string& path, const std::string& assetName, LoadError& error);

		// In the background; null when there is no such thing. Who asks for a path that is being read gets what the first one
		// asked for.
		void LoadAssetAsync(const std::string& path, const std::string& assetName, Action<Object*> onDone);
		void LoadGameObjectAsync(const std::string& path, const std::string& assetName, Action<Node*> onDone);
		void LoadSpriteAtlasAsync(const std::string& path, const std::string& assetName, Action<Atlas*> onDone);

		void Unload(const std::string& path, bool unloadAllLoadedObjects);
		// Closes every bundle of the game, also those that others have opened.
		void Dispose(bool unloadAllObjects);

	private:
		friend class SingletonTiny<AssetBundleManager>;
		AssetBundleManager() = default;

		// A bundle's file, and its text when that came with the game. The path is empty when there is none.
		struct Source {
			std::string path;
			bool isResource = false;
		};
		Source FindSource(const std::string& path) const;
		Bundle* Open(const Source& source, const std::string& path);
		Routine LoadInBackground(std::string path, std::string assetName);
		void Answer(const std::string& path, Object* asset);

		std::map<std::string, Ref<Bundle>> loadeds;               // by path in small letters
		std::map<std::string, std::vector<Action<Object*>>> onDoneList; // by path as it was given
	};

	std::string ToText(AssetBundleManager::LoadError error);
}
