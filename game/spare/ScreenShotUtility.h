#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

class Texture;

// Takes a picture of a part of a screen, at the end of a frame. The callback gets null when that fails.
//
//	ScreenShotUtility::GetScreenShot(card->node, {this, &Card::OnPicture});
class ScreenShotUtility : public Component {
public:
	// As it is seen there, with all that lies behind and above.
	static void GetScreenShot(Node* rect, Action<Texture*> callback);
	// Alone, on nothing, in its own size. It is shown if it was hidden.
	static void GetScreenShotEx(Node* rect, Action<Texture*> callback);

private:
	enum class ShotType { ScreenArea, OffScreen };
	static void Start(Node* rect, Action<Texture*> callback, ShotType type);
	Routine Capture(Ref<Node> rect, Action<Texture*> callback, ShotType type);

	COMPONENT(ScreenShotUtility, Component)
};
