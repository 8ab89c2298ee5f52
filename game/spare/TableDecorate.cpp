/*
 * Reads a restaurant's decoration rows from JSON and keeps them in allDatas by the restaurant's
 * number. GetDecorateDataById goes through GetDecorResDatasCfg, which calls ParseDatas only for a
 * table it doesn't hold yet.
 */
#include "game/spare/TableDecorate.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/data/AssetBundleGamePlay.h"

#include <algorithm>

TableDecorate::Rows TableDecorate::GetDecorResDatasCfg(int resId) {
	auto known = allDatas.find(resId);
	if (known != allDatas.end()) {
		return known->second;
	}
	Rows rows = ParseDatas(resId);
	// A failed read isn't kept, so the next request tries again.
	if (rows) {
		allDatas[resId] = rows;
	}
	return rows;
}

TableDecorate::Rows TableDecorate::ParseDatas(int resId) {
	std::string file = AssetBundleGamePlay::GetPathSaveRestaurant(resId) + "/" + DECORATE_CONFIG_FILE_NAME;
	// The file in the restaurant's save folder goes first; the one among the resources is the
	// fallback.
	if (!Files::Exists(file)) {
		file = Files::Resource("RuntimeData/Downloaded/Restaurant/Restaurant_" + std::to_string(resId) + "/decorate_config");
	}
	if (file.empty()) {
		return nullptr;
	}
	try {
		auto rows = Json::Read<std::vector<DecorateData>>(Files::ReadText(file), file);
		return rows ? std::make_shared<const std::vector<DecorateData>>(std::move(*rows)) : nullptr;
	} catch (const Error& error) {
		Log::Exception(error, "decoration table");
		return nullptr;
	}
}

const DecorateData* TableDecorate::GetDecorateDataById(int resId, int itemId, int level) {
	Rows rows = GetDecorResDatasCfg(resId);
	if (!rows) {
		return nullptr;
	}
	auto found = std::ranges::find_if(*rows, [=](const DecorateData& row) { return row.id == itemId && row.level == level; });
	// The pointer leads into the shared vector. It outlives the local rows because allDatas holds
	// the same vector.
	return found == rows->end() ? nullptr : &*found;
}
