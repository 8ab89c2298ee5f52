#pragma once

#include "engine/core/Component.h"

// Components that do nothing. Scenes of developers name them, and can't be read without them.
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
