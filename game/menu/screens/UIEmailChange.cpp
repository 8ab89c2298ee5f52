#include "game/menu/screens/UIEmailChange.h"

#include "engine/ui/InputField.h"

REGISTER(UIEmailChange)
