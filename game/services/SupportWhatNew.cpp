#include "game/services/SupportWhatNew.h"

#include "game/data/DataUtils.h"
#include "game/foundation/GameVersion.h"

static constexpr const char* SEEN_VERSION = "what_new";

void SupportWhatNew::SetKeyShowWhatNew() {
	DataUtils::SetString(SEEN_VERSION, GAME_VERSION);
}

// --- nothing calls these yet ---

bool SupportWhatNew::IsShowWhatNew() {
	if (!DataUtils::HasKey(SEEN_VERSION)) {
		SetKeyShowWhatNew();
	}
	return DataUtils::GetString(SEEN_VERSION) != GAME_VERSION;
}
