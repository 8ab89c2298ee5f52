#include "game/ui/input/TMPInputFieldExtension.h"

REGISTER(TMPInputFieldExtension)
