#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "game/data/GameRewardItem.h"

class Button;
class Image;
class MiniGameController;
class SkeletonView;
class Text;

// A balloon of the grand opening. Popped, it shows what was in it.
class ItemBallons : public Component {
public:
	// How many balloons of each kind were popped in this game, and which booster is in those with boosters.
	static inline int numBallCoinDone = 0;
	static inline int numBallHeartDone = 0;
	static inline int numBallBoostDone = 0;
	static inline int numBallGemDone = 0;
	static inline REWARD_TYPE rewardBoostType = REWARD_TYPE::COIN;

	void Init(MiniGameController* game);
	void OnTapItem();

protected:
	void OnStart() override;

private:
	GameRewardItem Draw() const;
	void Rise(float seconds);

	Ref<MiniGameController> minigameControll;
	float randomTimeBall = 1;
	bool isPopped = false;

	bool isBallCenter = false; // the first one, which waits and begins the game
	Ref<Button> btnBall;
	Ref<SkeletonView> ballonsObj;
	Ref<Node> rewardObj;
	Ref<Image> imgIconCoin;
	Ref<Text> txtNumReward;
	COMPONENT(ItemBallons, Component, isBallCenter, btnBall, ballonsObj, rewardObj, imgIconCoin, txtNumReward)
};
