/*
 * Registers FixScaleOrderFood and gives it an enable hook that leaves the scale alone.
 */
#include "engine/core/Node.h"
#include "engine/drawing/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "game/level/customers/FixScaleOrderFood.h"

// Not there yet.
namespace Gameplay {
	REGISTER(FixScaleOrderFood)

	void FixScaleOrderFood::OnEnable() {}
}
