#include "game/ui/TMPInputFieldExtension.h"

REGISTER(TMPInputFieldExtension)
