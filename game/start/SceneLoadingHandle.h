#pragma once

#include "engine/core/Action.h"
#include "engine/motion/Tween.h"
#include "game/foundation/SingletonPersistent.h"

#include <memory>
#include <string>

class Image;
class SceneLoad;
class Text;

// Goes from the download scene to the map, or, when the game is played for the first time, straight into the first level.
class SceneLoadingHandle : public SingletonPersistent<SceneLoadingHandle> {
	COMPONENT(SceneLoadingHandle, SingletonPersistent<SceneLoadingHandle>)
public:
	// The first time: loads the first level and fills the bar. Otherwise fetches the remote configuration, after which
	// DownloadController::OnCheckToStartGame runs.
	void CheckFirstTimePlayGame(Image* imgProcess, Text* txtProcess, Node* imgRight);
	// The first level, without the map and without any download.
	void LoadGamePlay(Image* imgProcess, Text* txtProcess, Node* imgRight);
	// Fills the bar meanwhile. The first time it waits for the first level and lets the player into that instead.
	void LoadToSceneMap(bool isAllowActiveScene, Action<> onLoaded = {});
	// A new player's start has been made up for behind the map, which still shows the old content: opens it anew, unless the
	// player has gone on meanwhile. Then the next visit shows the new.
	void RenewMap();
	// The same for what a player who stays on the map would miss.
	void RenewMapOnceIdle();
	// Lets the scene that is ready behind the present one take over.
	void AllowActiveScene();
	// The map, without anything around it: at once, or as soon as the start has fetched what it needs.
	void OpenMap();
	// At once, without anything around it.
	void OnLoadScene(const std::string& sceneName);
	// The map shows, and nothing lies above it.
	static bool IsMapBare();
	// Nor does anything move on it by itself: the player is only looking at it.
	static bool IsMapIdle();

	bool isFirstTime = false;      // from the start until the first level is there
	bool IsLoadedGameplay = false; // the first level is built and waits

protected:
	void OnStart() override;

private:
	void OnAudioLoaded();
	void OnCommonLoaded();
	void OnGameplayLoaded();
	void CheckGameplayLoaded();
	void ActivateFirstLevel();
	Routine OpenMapAfterStart();
	Routine OpenMapAnew();
	Routine IEOnLoadScene(std::string sceneName, bool isAllowActiveScene, Action<> onLoaded, bool showsProgress);
	void OnSceneLoaded(std::string sceneName);

	std::shared_ptr<SceneLoad> loadingScene; // the latest one
	Tween tweener;
	Tween activation; // of the first level
	RoutineHandle loaded_gameplay;
	bool isMapClosing = false; // to open anew
};
