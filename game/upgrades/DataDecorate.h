#pragma once

#include "game/data/DataManagerBase.h"

// A restaurant's decorations. The restaurant's store names it: "decor_res3".
class DataDecorate : public DataManagerBase {};
