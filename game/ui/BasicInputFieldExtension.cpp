#include "game/ui/BasicInputFieldExtension.h"

REGISTER(BasicInputFieldExtension)
