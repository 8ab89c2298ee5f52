#include "game/spare/BasicInputFieldExtension.h"

REGISTER(BasicInputFieldExtension)
