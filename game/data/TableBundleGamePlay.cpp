#include "game/data/TableBundleGamePlay.h"

#include "game/data/AssetBundleGamePlay.h"
#include "game/data/DownloadPaths.h"
#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableBundleGamePlay)

FileConfigures TableBundleGamePlay::ReadOwnArchives() {
	FileConfigures files;
	ConfigText::FindLocal(FILE_NAME).Fill(files);
	FileConfigures own;
	for (const auto& [key, file] : files) {
		if (DownloadPaths::GetOwnArchive(file)) {
			own[key] = file;
		}
	}
	return own;
}

// The game keeps a server's table even when that server is gone for good. So the table replaces only archives that it has newer.
static void KeepOwnArchives(FileConfigures& files) {
	for (const auto& [key, own] : TableBundleGamePlay::ReadOwnArchives()) {
		FileConfigure& file = files[key];
		if (file.version <= own.version) {
			file = own;
		} else if (own.version >= file.require_version) {
			file.own = std::make_shared<FileConfigure>(own);
		}
	}
}

std::shared_ptr<TableBundleGamePlay> TableBundleGamePlay::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableBundleGamePlay>();
	file.Fill(table->data);
	KeepOwnArchives(table->data);
	AssetBundleGamePlay::GetDataFromFile(table->data);
	return table;
}
