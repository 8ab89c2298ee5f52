#include "game/spare/CollectionItem.h"

namespace Gameplay {
	REGISTER(CollectionItem)
}
