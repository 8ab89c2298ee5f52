#pragma once

#include "engine/core/Members.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

// One level of a decoration: what it looks like and costs.
struct DecorateData {
	int id = 0;
	std::string image;
	std::string name; // a term
	int level = 0;
	float iconWidth = 0;
	float iconHeight = 0;
	float iconPosX = 0;
	float iconPosY = 0;
	int costGem = 0;
	int costCoin = 0;
	int costTime = 0;
	int percentCoin = 0;
	int percentGem = 0;
	int percentCoinAll = 0;
	int percentGemAll = 0;
	int row = 0; // of its cell
	RECORD(id, image, name, level, iconWidth, iconHeight, iconPosX, iconPosY, costGem, costCoin, costTime, percentCoin, percentGem, percentCoinAll,
		percentGemAll, row)
};

// What restaurants can be decorated with, read when first asked for. No restaurant has such a table yet.
class TableDecorate {
public:
	static constexpr const char* DECORATE_CONFIG_FILE_NAME = "decorate_config.json";
	using Rows = std::shared_ptr<const std::vector<DecorateData>>;

	// Null when the restaurant's table can't be read.
	static Rows GetDecorResDatasCfg(int resId);
	// The same, always read anew.
	static Rows ParseDatas(int resId);
	// Null when there is no such row.
	static const DecorateData* GetDecorateDataById(int resId, int itemId, int level);

private:
	static inline std::map<int, Rows> allDatas;
};
