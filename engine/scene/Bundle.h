#pragma once

#include "engine/core/Object.h"
#include "engine/core/Routine.h"

#include <memory>
#include <string>
#include <typeinfo>
#include <vector>

class SkeletonData;

// A text of a bundle, as it is.
class TextAsset : public Object {
public:
	TextAsset(std::string name, std::string text) : name(std::move(name)), text(std::move(text)) {}

	const std::string name;
	const std::string text;
};

// A skeleton of a bundle: view->SetData(skeleton->data, skeleton->atlas).
class SkeletonAsset : public Object {
public:
	SkeletonAsset(std::string name, std::shared_ptr<const SkeletonData> data, std::string atlas)
		: name(std::move(name)), data(std::move(data)), atlas(std::move(atlas)) {}

	const std::string name;
	const std::shared_ptr<const SkeletonData> data;
	const std::string atlas; // has its pictures: the bundle's first one
};

// Templates, atlases, sounds, texts and skeletons that belong together. The bundle itself is a small text file that says
// where they lie:
//
//	{"dir": "stickers"}                    in a folder beside the file
//	{"content": ["art/diner", "sounds"]}   among what came with the game: folders, or files without their endings
//
// Folders are searched to any depth. Each thing is called like its file, without the ending:
//	.txt            a template (Node); below a folder "Skeletons" a skeleton (SkeletonAsset)
//	.json .csv      a text (TextAsset)
//	.ogg .mp3 .wav  a sound (AudioClip)
//	pictures        an atlas (Atlas): those that the build packed, or all of a folder, called like the folder
//
// What was loaded stays usable when the bundle is closed, and is given out again until its file changes.
class Bundle : public Object {
public:
	// Null when there is no such file or it is no bundle. The log hears of it from the caller.
	static Bundle* Open(const std::string& path);

	const std::string path;

	// Things may also be asked for by a path that ends with their name.
	bool Contains(const std::string& name) const;
	std::vector<std::string> GetNames() const;
	// Only of templates: GetNames<Node>().
	template <class Kind>
	std::vector<std::string> GetNames() const {
		return GetNames(typeid(Kind));
	}

	// The first thing of that name, whatever it is. Null when there is none, or when it can't be read, which is logged.
	Object* Load(const std::string& name) { return Load(name, typeid(Object)); }
	// The first thing of that name and kind. Null when there is none.
	template <class Kind>
	Kind* Load(const std::string& name) {
		return static_cast<Kind*>(Load(name, typeid(Kind)));
	}
	// All things of that kind, without those that can't be read.
	template <class Kind>
	std::vector<Kind*> LoadAll() {
		std::vector<Kind*> all;
		for (const std::string& name : GetNames<Kind>()) {
			if (Kind* loaded = Load<Kind>(name)) {
				all.push_back(loaded);
			}
		}
		return all;
	}

	// Closes the bundle, and destroys what was loaded from it if told so. Others may use its atlases: they only give back their
	// memory. The game's own sounds stay.
	void Unload(bool withObjects);
	// Closes all bundles that are open.
	static void UnloadAll(bool withObjects);
	// Destroys all that was ever loaded from any. For the app's end.
	static void Clear();

	// For opening and loading in the background: in each frame only one of all that wait here goes on, so that the game stays smooth.
	//
	//	co_await Bundle::Turn();
	//	Bundle* bundle = Bundle::Open(path);
	static Wait Turn();

private:
	struct Asset {
		std::string name;
		const std::type_info* kind;
		std::string file;
	};

	static Bundle* Read(const std::string& text, const std::string& path);
	explicit Bundle(const std::string& path);
	~Bundle() override;
	void AddFolder(const std::string& folder);
	void AddContent(const std::string& path);
	void AddFile(const std::string& file);
	void AddPicture(const std::string& file);
	std::vector<std::string> GetNames(const std::type_info& kind) const;
	Object* Load(const std::string& name, const std::type_info& kind);
	const Asset* Find(const std::string& name, const std::type_info& kind) const;
	Object* Make(const Asset& asset);
	static Object* MakeText(const Asset& asset);

	std::vector<Asset> assets;
	std::vector<Ref<Object>> loaded;
};
