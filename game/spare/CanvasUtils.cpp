#include "game/spare/CanvasUtils.h"

#include "engine/core/Node.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UICamera.h"

REGISTER(CanvasUtils)

void CanvasUtils::OnCreate() {
	Vector2 screen = UICamera::GetScreenSize();
	bool isNarrow = screen.x / 1920 < screen.y / 1080;
	node->Get<Canvas>()->SetMatch(isNarrow ? 1 : 0);
	Layout::Rebuild(node);
}
