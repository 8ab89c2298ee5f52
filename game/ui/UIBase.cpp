#include "game/ui/UIBase.h"

REGISTER(UIBase)
