#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/motion/Sequence.h"

class Button;
class RewardItem;
struct GameRewardItem;

// Shows the prize that the wheel has stopped at: first the prize, then the words, then the button that takes it.
class SpiningRewardFx : public Component {
public:
	void Show(const GameRewardItem& reward, Action<> onCollect);
	// The prize goes up and away.
	void PlayClaimFx(Action<> onClaimFinish);

private:
	void PlayAnim();

	Vector3 startPos; // of the prize
	Tween showing;
	Ref<RewardItem> objReward;
	Ref<Node> objTitle;
	Ref<Button> objBtn;
	Ref<Node> objFlare;
	COMPONENT(SpiningRewardFx, Component, objReward, objTitle, objBtn, objFlare)
};
