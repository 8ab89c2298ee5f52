#include "game/economy/screens/GameRewardAutoCollect.h"

#include "engine/core/Node.h"

REGISTER(GameRewardAutoCollect)

void GameRewardAutoCollect::CallEffectFly() {
	onShowCallBack();
	onHideCallBack();
	node->Destroy();
}
