/*
 * Registers the component BasicInputFieldExtension and defines nothing else.
 */
#include "game/ui/input/BasicInputFieldExtension.h"

REGISTER(BasicInputFieldExtension)
