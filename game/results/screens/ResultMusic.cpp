#include "game/results/screens/ResultMusic.h"

#include "game/ui/sound/AudioManager.h"

REGISTER(ResultMusic)

static Routine BeginInSilence() {
	constexpr double UNTIL_THE_END_SOUNDS = 0.5;
	co_await RealSeconds(UNTIL_THE_END_SOUNDS);
	co_await Until(AudioManager::IsSilent);
	AudioManager::BeginMusicMap();
}

void ResultMusic::OnEnable() {
	StartRoutine(BeginInSilence());
}
