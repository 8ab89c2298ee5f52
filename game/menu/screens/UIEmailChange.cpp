#include "game/menu/screens/UIEmailChange.h"

REGISTER(UIEmailChange)
