#include "game/quests/screens/HappinessButton.h"

#include "engine/core/Node.h"

REGISTER(HappinessButton)
