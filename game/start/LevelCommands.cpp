#include "game/start/LevelCommands.h"

#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/values/Format.h"
#include "game/data/DownloadController.h"
#include "game/level/GameplayManager.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/map/APIItemMapSupport.h"
#include "game/start/SceneName.h"

using Gameplay::GameplayManager;
using Words = ScriptPlayer::Words;

// Of the first restaurant, unless a third number tells another.
static Routine PlayLevel(Words words) {
	auto number = [&](size_t place) { return words.size() > place ? ParseInt(words[place]).value_or(1) : 1; };
	if (!LoadRestaurantManager::Instance()) {
		throw Error("there are no levels before the splash is over");
	}
	if (APIItemMapSupport::ListItemMap.empty()) {
		DownloadController::Instance()->ReadDataConfigure();
	}
	Scenes::Load(SceneName::SCENE_BLANK);
	LoadRestaurantManager::Instance()->LoadGameplay(number(3), number(1), number(2), {}, {});
	double end = Time::real + 10;
	while (!GameplayManager::LevelStarted) {
		if (Time::real > end) {
			throw Error("the level doesn't start");
		}
		co_await NextFrame();
	}
}

void AddLevelCommands() {
	ScriptPlayer::AddCommand("level", "level NUMBER STAGE            plays that level of the first restaurant", PlayLevel);
}
