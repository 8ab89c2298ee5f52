#pragma once

#include "engine/core/Loop.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Bundle.h"
#include "engine/storage/Files.h"
#include "game/data/AssetBundleGamePlay.h"
#include "game/data/AssetBundleLoader.h"
#include "game/data/AssetBundleSupport.h"
#include "game/data/AudioClips.h"
#include "game/data/DataRestaurant.h"
#include "game/ui/texts/Translations.h"
#include "tests/game/data/DataStores.h"

// A game with hardly any content of its own, and a folder for what it downloads.
class GameContent : public DataStores {
protected:
	void SetUp() override {
		DataStores::SetUp();
		Translations::Exists(""); // the texts are read once: not from the folder below, which has none
		Files::SetContent(folder / "content");
		Files::SetData(folder / "data");
		loader = Node::Create("AssetBundleLoader")->Add<AssetBundleLoader>();
	}

	void Write(const std::string& path, const std::string& bytes) {
		Files::MakeFolder(Files::Folder(folder / path));
		Files::Write(folder / path, bytes);
	}
	// A bundle that holds a template of each name.
	void WriteBundle(const std::string& path, const std::vector<std::string>& names) {
		Write(path, R"({"dir": ")" + Files::Stem(path) + R"(_files"})");
		for (const std::string& name : names) {
			Write(Files::Folder(path) + "/" + Files::Stem(path) + "_files/" + name + ".txt", name + "\n");
		}
	}
	void WritePicture(const std::string& path) {
		Texture* texture = Texture::Make({2, 2, std::vector<Color32>(4)}, path);
		Write(path, texture->EncodePng());
		delete texture;
	}
	void ReadCatalogue(const std::string& text) { AssetBundleSupport::GetListUIModel(*Json::Read<AssetBundleSupport::Catalogue>(text)); }
	// Files that count as a whole restaurant.
	static std::map<std::string, std::string> MakeRestaurant(int id, const std::string& content) {
		std::map<std::string, std::string> files;
		const std::string folder = "Restaurant_" + std::to_string(id) + "/";
		for (const char* table : {"Restaurant", "Items", "GameplayConfigs", "Customers", "DataFile"}) {
			files[folder + table + ".json"] = "{}";
		}
		while (int(files.size()) < AssetBundleGamePlay::NumFileGameplay) {
			files[folder + "part_" + std::to_string(files.size())] = content;
		}
		return files;
	}
	void SetDownloaded(const std::string& key, int version) { model->downloadKey->SetInt(key, version); }

	void Step(int frames = 20) {
		for (int i = 0; i < frames; i++) {
			Loop::Step(1 / 60.0);
		}
	}

	AssetBundleLoader* loader = nullptr;
};
