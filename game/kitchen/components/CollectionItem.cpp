#include "game/kitchen/components/CollectionItem.h"

namespace Gameplay {
	REGISTER(CollectionItem)
}
