#pragma once

#include "engine/core/Members.h"

#include <string>

enum class BundleType : int {
	Normal,
	Common, // loaded when the game starts, and kept
};

// One line of the bundle catalogue, table_bundle_ui.json: under which key the game asks for something, and where it lies.
// A line whose key ends with "*", such as "UI*", stands for everything in its bundle that is called so and has no other
// line: new popups and atlases need none.
struct AssetModel {
	std::string key_bundle;    // the last part of a popup's path, the name of an atlas, "PrefabMap4"
	std::string bundle_name;   // its name in the bundle
	std::string local_path;    // the bundle that came with the game, below content/assets
	std::string download_path; // the downloaded one, below the data folder
	std::string key_code = "None"; // what analytics call the popup; empty: they don't hear of it
	int id_res = -1;               // the restaurant of a map's background or of a bundle of sounds
	BundleType type = BundleType::Normal;
	int build_bundle = 1;
	RECORD(key_bundle, bundle_name, local_path, download_path, key_code, id_res, type, build_bundle)
};
