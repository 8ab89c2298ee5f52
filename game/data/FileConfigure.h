#pragma once

#include "engine/core/Members.h"
#include "engine/values/OrderedMap.h"

#include <memory>
#include <string>

// A file that the game can download: where from, where to, and in which version. The download manifest is a list of them,
// and so is the table of the restaurants' content.
struct FileConfigure {
	std::string name_file;
	std::string path_download; // without "://": the name of an archive that came with the game
	int version = 0;
	std::string save_path; // the file's folder, below the data folder; archives are unpacked there too
	int res = 0;           // only needed once the player has reached this restaurant; 0: always
	int is_zip = 0;        // 1: an archive
	int require_version = 0; // the game can't run with an older one
	int rest_id = 0;         // the restaurant that it belongs to
	int local_resource = 0;
	std::string clear_path; // a folder that goes away before the archive is unpacked; empty: none
	std::shared_ptr<const FileConfigure> own; // the one that came with the game: used until this newer one was downloaded
	RECORD(name_file, path_download, version, save_path, res, is_zip, require_version, rest_id, local_resource, clear_path)
};

// By key ("GameConfigure", "BundleRes4"), in the order of the file.
using FileConfigures = OrderedMap<std::string, FileConfigure>;
