#include "game/economy/screens/FlyController.h"

#include "engine/motion/Tween.h"

void FlyController::PlayAnimation(Node* obj, std::vector<Vector2> pathVal) {
	Tween::MoveThrough(obj, std::move(pathVal), 3).SetEase(Ease::OutBack);
}
