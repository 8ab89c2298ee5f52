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
	// New content was downloaded while the map was open: opens the map anew, so that it shows that. If the player has opened something
	// meanwhile, it stays, and the next visit shows the new content.
	void RenewMap();
	// The same, but waits until the player only looks at the map.
	void RenewMapOnceIdle();
	// Shows the scene that was loaded in the background.
	void AllowActiveScene();
	// Opens the map without a loading picture, as soon as the start has loaded what the map needs.
	void OpenMap();
	// The map shows, and nothing lies above it.
	static bool IsMapBare();
	// Also, nothing moves on the map by itself: the player only looks at it.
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
	bool isMapClosing = false; // since it opens anew

	// --- nothing calls these yet ---
public:
	// Opens any scene at once, without a loading picture.
	void OnLoadScene(const std::string& sceneName);
};
