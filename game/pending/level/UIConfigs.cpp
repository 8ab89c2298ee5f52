/*
 * Registers UIConfigsController and UIMenuParams inside Gameplay, the namespace where their bare
 * names are looked up.
 */
#include "engine/core/Node.h"
#include "engine/drawing/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/level/hud/ItemComboEffect.h"
#include "game/level/hud/UIConfigs.h"
#include "game/level/hud/UIMenuParams.h"
#include "game/ui/PointerDownHandler.h"

namespace Gameplay {
	REGISTER(UIConfigsController)
	REGISTER(UIMenuParams)
}
