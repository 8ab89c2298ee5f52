#include "tools/restaurant/Restaurant.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/values/Format.h"
#include "game/data/AssetBundleGamePlay.h"

// Each thing that moves has a bundle of its own, as the game expects of downloaded kitchens. They share one folder, where
// the items stand before the skeletons: both may have the same name, and the first one counts.
static const std::string PARTS = "Parts";
static const std::string ITEMS = PARTS + "/Items";
static const std::string SKELETONS = PARTS + "/Skeletons";

void Restaurant::WriteForDownload(const std::string& output) {
	std::map<std::string, std::string> files = MakeTables("");
	files[atlas] = Json::Object({{"dir", "Dishes"}}).ToText();
	files[upgradeAtlas] = Json::Object({{"dir", "Upgrades"}}).ToText();
	const std::map<std::string, std::string> moving = kitchen.GetSkeletons();
	for (const auto& [name, skeleton] : moving) {
		files[name] = Json::Object({{"dir", PARTS}}).ToText();
	}
	AddOtherFiles(files);
	if (files.size() < AssetBundleGamePlay::NumFileGameplay) {
		throw Error(Format("The game takes a downloaded restaurant for complete from {0} files on. This one has {1}: let more of its items move",
			AssetBundleGamePlay::NumFileGameplay, files.size()));
	}

	// Skeletons of other restaurants may be called the same.
	std::string name = Format("Restaurant_{0}", number);
	std::string folder = output + "/" + name;
	Files::DeleteFolder(folder);
	WriteAll(folder, files);
	WriteAll(folder + "/" + ITEMS, MakeMovingItems(name + "/"));
	WriteAll(folder + "/Dishes", MakeDishes());
	for (const auto& [item, skeleton] : moving) {
		skeletons.Copy(skeleton, folder + "/" + SKELETONS + "/" + name);
	}
	CopyAtlas(atlas, folder + "/Dishes");
	CopyAtlas(upgradeAtlas, folder + "/Upgrades");
}

void Restaurant::CopyAtlas(const std::string& name, const std::string& folder) const {
	std::string list = art + "/" + name + ".json";
	Files::MakeFolder(folder);
	Files::Copy(list, folder + "/" + name + ".json");
	for (const Json& page : Json::Parse(Files::ReadText(list), list)["pages"].Items()) {
		Files::Copy(art + "/" + page.Text(), folder + "/" + page.Text());
	}
}
