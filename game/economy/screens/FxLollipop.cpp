#include "game/economy/screens/FxLollipop.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(FxLollipop)

void FxLollipop::StartMove(int number) {
	txtNumber->SetText("x" + std::to_string(number));
	Tween::Fade(imgIcon, 0, timeFly).SetEase(Ease::InQuad);
	Tween::Fade(txtNumber, 0, timeFly).SetEase(Ease::InQuad);
	Tween::MoveLocalY(node, node->GetLocalPosition().y + 150, timeFly).OnComplete(this, [this] { node->Destroy(); });
}
