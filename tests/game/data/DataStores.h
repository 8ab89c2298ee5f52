#pragma once

#include "engine/core/Scenes.h"
#include "engine/device/App.h"
#include "engine/storage/Preferences.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataManager.h"
#include "game/data/DataSyncUtils.h"
#include "game/foundation/OfPlayer.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <functional>

// A player who starts the game for the first time, on a map with the restaurants 1, 2 and 5.
class DataStores : public testing::Test {
protected:
	void SetUp() override {
		Preferences::Open(folder);
		APIItemMapSupport::GetConfigureMap({{.id_map = 1, .num_level = 60}, {.id_map = 2, .num_level = 40}, {.id_map = 5, .num_level = 30}});
		Start();
	}
	// Nothing is left for the next test. Fixtures that derive from this need no TearDown of their own, unless they have changed what
	// start-up connects.
	void TearDown() override { App::Close(); }

	void Start() {
		AnyOfPlayer::ResetAll();
		manager = Node::Create("DataManager")->Add<DataManager>();
		model = DataManager::GetDataModel();
	}
	// The app ends properly and is started again.
	void Restart(const std::function<void()>& meanwhile = [] {}) {
		Scenes::Clear();
		Preferences::Close();
		meanwhile();
		Preferences::Open(folder);
		Start();
	}

	// What the next push would tell of one document: {"ch":{...},"del":[...]}
	static std::string Journal(const std::string& storageKey) { return Json::Parse(DataSyncUtils::ToJsonLite())[storageKey].Text(); }

	TestFolder folder;
	LogLines log;
	DataManager* manager = nullptr;
	DataModel* model = nullptr;
};
