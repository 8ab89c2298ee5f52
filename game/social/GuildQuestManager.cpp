#include "game/social/GuildQuestManager.h"

REGISTER(Social::Guild::GuildQuestManager)
