#include "game/level/kitchen/components/CollectionItem.h"

namespace Gameplay {
	REGISTER(CollectionItem)
}
