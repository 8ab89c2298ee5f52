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
#include "game/ui/PopupManager.h"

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
	PopupManager::ClearAllPopWindows();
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

// As if it had been played with that many coins.
static Routine EndLevel(Words words) {
	auto number = [&](size_t place) { return words.size() > place ? ParseInt(words[place]).value_or(0) : 0; };
	if (!GameplayManager::LevelStarted) {
		throw Error("no level is being played");
	}
	GameplayManager::CoinByFood = number(2);
	GameplayManager::CoinByTips = number(3);
	GameplayManager::CoinByCombo = number(4);
	GameplayManager::Coin = number(2) + number(3) + number(4);
	GameplayManager::ServedCusNumber = GameplayManager::ServedFoodNumber = GameplayManager::LikeNumber = number(5);
	GameplayManager::Instance()->OnLevelCompleted(words.size() > 1 && words[1] == "won");
	co_return;
}

void AddLevelCommands() {
	ScriptPlayer::AddCommand("level", "level NUMBER STAGE            plays that level of the first restaurant", PlayLevel);
	ScriptPlayer::AddCommand("end", "end won|lost FOOD TIPS COMBOS SERVED   ends the level with so many coins of each kind", EndLevel);
}
