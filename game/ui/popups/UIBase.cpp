#include "game/ui/popups/UIBase.h"

REGISTER(UIBase)
