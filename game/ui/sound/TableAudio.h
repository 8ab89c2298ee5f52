#pragma once

#include "game/data/ConfigText.h"

#include <map>

// Lists of clip names for the audio manager, which takes them over when the table is read: "audio_loop", "audio_music" and
// "audio_ignor_pause" for those that go on while the game is paused.
class TableAudio {
	CONFIG_TABLE(TableAudio, "table_audio.json")
	std::map<std::string, std::vector<std::string>> data;
};
