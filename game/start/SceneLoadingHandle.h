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
	// Where the ways part. The first time, the first level follows. Otherwise the remote configuration is fetched, after which
	// DownloadController::OnCheckToStartGame goes on.
	void CheckFirstTimePlayGame(Image* imgProcess, Text* txtProcess, Node* imgRight);
	// Loads the first level and lets the player in, without the map and without any download.
	void LoadGamePlay(Image* imgProcess, Text* txtProcess, Node* imgRight);
	// Fills the bar meanwhile. While the first level is on its way, that comes instead.
	void LoadToSceneMap(bool isAllowActiveScene, Action<> onLoaded = {});
	// New content was downloaded while the map was open: opens the map anew, so that it shows that. If the player has opened something
	// meanwhile, it stays, and the next visit shows the new content.
	void RenewMap();
	// The same, but waits until the player only looks at the map. If he leaves it first, the next one is new anyway.
	void RenewMapOnceIdle();
	// Shows the map that LoadToSceneMap has loaded.
	void AllowActiveScene();
	// The way out of a level that can't be played, also out of a new player's first one.
	void LeaveForMap();
	// The map shows, and nothing lies above it.
	static bool IsMapBare();
	// Also, the map shows nothing that must not be interrupted (Arrivals::Hold): the player only looks at it.
	static bool IsMapIdle();

	bool isFirstTime = false;      // from the start until the first level is there
	bool IsLoadedGameplay = false; // the first level is built and waits

protected:
	void OnStart() override;

private:
	Routine LoadFirstLevel();
	Routine EnterFirstLevel();
	Routine AwaitFirstLevel();
	Routine LoadMap(bool isAllowActiveScene, Action<> onLoaded);
	Routine LoadScene(std::string sceneName);
	Routine OpenMapAfterStart();
	Routine OpenMapAnew();
	void OnSceneLoaded(std::string sceneName);

	std::shared_ptr<SceneLoad> loadingScene; // the latest one
	Tween tweener; // fills the bar
	RoutineHandle loaded_gameplay; // notes in the log how long the first level takes

	// --- nothing calls these yet ---
public:
	// Opens any scene at once, without a loading picture.
	void OnLoadScene(const std::string& sceneName);
};
