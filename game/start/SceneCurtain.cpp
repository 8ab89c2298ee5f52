#include "game/start/SceneCurtain.h"

#include "engine/core/Scenes.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"
#include "engine/ui/Graphic.h"

REGISTER(SceneCurtain)

void SceneCurtain::Close(float seconds) {
	Node* node = Template::Make("Prefabs/UI/SceneCurtain");
	SceneCurtain* curtain = node ? node->Get<SceneCurtain>() : nullptr;
	if (!curtain) {
		return;
	}
	node->SurviveSceneChange();
	Tween::Fade(curtain->cover, 1, seconds).SetRealTime();
}

void SceneCurtain::OnCreate() {
	cover->SetAlpha(0);
	Scenes::onLoaded.Add(this, &SceneCurtain::Open);
}

void SceneCurtain::Open() {
	Scenes::onLoaded.Remove(this, &SceneCurtain::Open);
	cover->SetTappable(false);
	Tween::Fade(cover, 0, 0.5f).SetDelay(0.05f).SetRealTime().OnComplete(node, &Node::Destroy);
}
