/*
 * Takes pictures of nodes by means of a short-lived helper object. Both public calls go through
 * Start, which creates a node with this component and runs Capture on it. Capture waits, hands
 * over the picture and destroys the helper.
 */
#include "game/spare/ScreenShotUtility.h"

#include "engine/core/Node.h"
#include "engine/drawing/Texture.h"
#include "engine/ui/UIRenderer.h"

REGISTER(ScreenShotUtility)

void ScreenShotUtility::GetScreenShot(Node* rect, Action<Texture*> callback) {
	Start(rect, std::move(callback), ShotType::ScreenArea);
}

void ScreenShotUtility::GetScreenShotEx(Node* rect, Action<Texture*> callback) {
	rect->SetActive(true);
	Start(rect, std::move(callback), ShotType::OffScreen);
}

void ScreenShotUtility::Start(Node* rect, Action<Texture*> callback, ShotType type) {
	auto* shot = Node::Create("ScreenShot")->Add<ScreenShotUtility>();
	shot->StartRoutine(shot->Capture(rect, std::move(callback), type));
}

Routine ScreenShotUtility::Capture(Ref<Node> rect, Action<Texture*> callback, ShotType type) {
	co_await EndOfFrame();
	// The node may have gone during the wait, so rect is checked only now.
	callback(!rect ? nullptr : type == ShotType::ScreenArea ? UIRenderer::TakePicture(rect) : UIRenderer::TakePictureAlone(rect));
	node->Destroy();
}
