#pragma once

#include "engine/storage/Files.h"
#include "engine/values/Format.h"

#include <map>
#include <string>

// All restaurants that the build has packed, by their numbers.
struct PackedRestaurant {
	std::string folder; // with its tables
	bool isDownload = false;
};

inline std::map<int, PackedRestaurant> FindPackedRestaurants() {
	std::map<int, PackedRestaurant> found;
	for (bool isDownload : {false, true}) {
		std::string parent = Files::Content() + (isDownload ? "/../downloads" : "/packed/RuntimeData/Downloaded/Restaurant");
		for (const std::string& name : Files::ListFolders(parent)) {
			if (name.starts_with("Restaurant_")) {
				found[ParseInt(name.substr(name.find('_') + 1)).value()] = {parent + "/" + name, isDownload};
			}
		}
	}
	return found;
}
