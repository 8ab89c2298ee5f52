#include "game/tools/probes/EmptyProbes.h"

REGISTER(CreatStateFood)
REGISTER(YorvTest2)
REGISTER(AutoFillInteractServerDonut)
REGISTER(AutoFillInteractToChangeStateCream)
REGISTER(AutoFillPizza)
REGISTER(AutoFillSoundCook)
