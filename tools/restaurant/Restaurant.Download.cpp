#include "tools/restaurant/Restaurant.h"

#include "engine/core/Log.h"
#include "engine/motion/SkeletonData.h"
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
	for (ResourceFilesData& resource : resources.items) {
		resource.spineBundleName.clear();
	}
	std::map<std::string, std::string> files = MakeTables();
	files[atlas] = Json::Object({{"dir", "Dishes"}}).ToText();
	files[upgradeAtlas] = Json::Object({{"dir", "Upgrades"}}).ToText();
	for (const auto& [name, skeleton] : skeletons) {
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
	CopySkeletons(folder + "/" + SKELETONS + "/" + name);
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

// With those that they build on.
void Restaurant::CopySkeletons(const std::string& folder) const {
	auto copy = [&folder](const std::string& name) -> std::optional<std::string> {
		std::string file = Files::Resource("Skeletons/" + name);
		auto target = Files::Inside(folder, name + ".txt");
		if (file.empty() || !target) {
			return {};
		}
		std::string text = Files::ReadText(file);
		Files::MakeFolder(Files::Folder(*target));
		Files::Write(*target, text);
		return text;
	};
	for (const auto& [item, skeleton] : skeletons) {
		if (!SkeletonData::Read(skeleton, copy)) { // which says why
			throw Error(item + " has no usable skeleton " + skeleton);
		}
	}
}
