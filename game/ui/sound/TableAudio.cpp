#include "game/ui/sound/TableAudio.h"

#include "game/data/GameConfigManager.h"
#include "game/ui/sound/AudioManager.h"

REGISTER_TABLE(TableAudio)

std::shared_ptr<TableAudio> TableAudio::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableAudio>();
	file.Fill(table->data);
	AudioManager::GetPathAudioFromJson(table->data);
	return table;
}
