#pragma once

#include "game/data/GameRewards.h"

#include <optional>
#include <string>
#include <vector>

// A gate in a restaurant's list of levels: what lies behind it stays hidden until enough keys are collected.
struct LevelStage {
	int level = 0;   // the last level before the gate
	int num_key = 0; // the restaurant's keys that open it, counted from its first level
	std::optional<GameRewards> reward;
	RECORD(level, num_key, reward)
};

// One restaurant of the world map, as the map table describes it.
struct ItemMapConfigure {
	int id_map = 1;
	int num_key_active_download = 0; // keys from which the next restaurant is downloaded in the background
	int require_key = 0;             // keys that unlock the next restaurant
	int unlock_level = 0;
	int num_level = 0;
	int num_stage = 3; // how often each level can be won, harder each time
	std::string res_name = "Restaurant Name";
	int level_lock_stage = 0; // the level of the tip about locked stages; 0: no tip
	std::string text_lock = "please";
	std::string link_down_icon_lock;
	std::string link_down_icon;
	std::vector<LevelStage> unlock_data;
	std::optional<GameRewards> reward_unlock;   // when the restaurant opens
	std::optional<GameRewards> reward_last_stg; // once it has all the keys for the next one
	int start_data_level_replay = 1;
	int start_data_level_replay2 = 1;
	std::string link_bg_rest = "map/view_new"; // the picture for restaurants without one of their own
	std::string link_bg_map = "map/view_new";
	int recheck_require_key = 0;     // not 0: count its keys anew, once
	int recheck_bundle_require = -1; // only with content of this version or newer; -1: any
	std::string link_down_icon_unlock = "map/view_new";
	int new_replay_db = 1; // 1: replay levels have data of their own
	int total_replay_level_data = 20;
	RECORD(id_map, num_key_active_download, require_key, unlock_level, num_level, num_stage, res_name, level_lock_stage,
		text_lock, link_down_icon_lock, link_down_icon, unlock_data, reward_unlock, reward_last_stg, start_data_level_replay,
		start_data_level_replay2, link_bg_rest, link_bg_map, recheck_require_key, recheck_bundle_require, link_down_icon_unlock,
		new_replay_db, total_replay_level_data)
};
