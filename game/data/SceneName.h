#pragma once

// The names by which scenes are loaded. Each is a template in content/resources/Scenes.
struct SceneName {
	static constexpr const char* SCENE_START_GAME = "StartGame";       // the splash with the Play button
	static constexpr const char* SCENE_DOWNLOAD_DATA = "DownloadData"; // download, configuration and login; the managers begin here
	static constexpr const char* SCENE_MAP = "SceneMap";               // the world map
	static constexpr const char* SCENE_BLANK = "Blank";                // a level, into which the restaurant is built
	static constexpr const char* SCENE_EMPTY = "Gameplay";
};
