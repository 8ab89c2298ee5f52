#include "game/start/SceneCurtain.h"

#include "engine/core/Scenes.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"

REGISTER(SceneCurtain)

static SceneCurtain* Hang() {
	Node* node = Template::Make("Prefabs/UI/SceneCurtain");
	if (!node) {
		return nullptr;
	}
	node->SurviveSceneChange();
	return node->Get<SceneCurtain>();
}

SceneCurtain* SceneCurtain::Close(float seconds, float pause) {
	SceneCurtain* curtain = Hang();
	if (curtain) {
		curtain->pause = pause;
		Tween::Fade(curtain->cover, 1, seconds);
	}
	return curtain;
}

void SceneCurtain::Keep(Node* screen, float pause) {
	SceneCurtain* curtain = Hang();
	if (!curtain) {
		return;
	}
	curtain->pause = pause;
	for (Node* own : curtain->cover->node->GetChildren()) {
		own->SetActive(false);
	}
	const std::vector<Node*> parts = screen->GetChildren(); // a copy, since they go
	for (Node* part : parts) {
		part->MoveInto(curtain->cover->node);
	}
	curtain->cover->SetAlpha(1);
}

void SceneCurtain::OnCreate() {
	Scenes::onLoaded.Add(this, &SceneCurtain::Open);
}

void SceneCurtain::Open() {
	Scenes::onLoaded.Remove(this, &SceneCurtain::Open);
	Tween::Fade(cover, 0, 0.5f).SetDelay(pause).OnComplete(node, &Node::Destroy);
}
