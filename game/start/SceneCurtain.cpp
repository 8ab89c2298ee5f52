#include "game/start/SceneCurtain.h"

#include "engine/core/Scenes.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"

REGISTER(SceneCurtain)

SceneCurtain* SceneCurtain::Close(float seconds, float pause) {
	Node* node = Template::Make("Prefabs/UI/SceneCurtain");
	SceneCurtain* curtain = node ? node->Get<SceneCurtain>() : nullptr;
	if (curtain) {
		curtain->pause = pause;
		node->SurviveSceneChange();
		Tween::Fade(curtain->cover, 1, seconds);
	}
	return curtain;
}

void SceneCurtain::OnCreate() {
	Scenes::onLoaded.Add(this, &SceneCurtain::Open);
}

void SceneCurtain::Open() {
	Scenes::onLoaded.Remove(this, &SceneCurtain::Open);
	Tween::Fade(cover, 0, 0.5f).SetDelay(pause).OnComplete(node, &Node::Destroy);
}
