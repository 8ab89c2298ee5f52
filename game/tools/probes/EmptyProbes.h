#pragma once

#include "engine/core/Component.h"

// Names for development scenes whose behaviour has gone: such a scene can still be read.
#define EMPTY_PROBE(Name) \
	class Name : public Component { \
		COMPONENT(Name, Component) \
	};

EMPTY_PROBE(CreatStateFood)
EMPTY_PROBE(YorvTest2)
EMPTY_PROBE(AutoFillInteractServerDonut)
EMPTY_PROBE(AutoFillInteractToChangeStateCream)
EMPTY_PROBE(AutoFillPizza)
EMPTY_PROBE(AutoFillSoundCook)

#undef EMPTY_PROBE
