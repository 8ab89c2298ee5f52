#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Vector.h"

#include <memory>

class Button;
class Image;
class Node;
class Text;
struct GameRewardItem;

// A single reward that pops up and flies to where it belongs.
class OneItemReward : public Component {
public:
	Ref<Node> objMove; // what flies
	// Runs once; the game goes on while the picture still shrinks away. With isAddReward, SetupToFly sets it to tell the top bar.
	Action<> onArrived;

	// isAddReward: the player gets it, at once; the top bar tells when it arrives. canTouchOutSide: a tap anywhere finishes at once.
	void SetupToFly(const GameRewardItem& rewardItem, Node* endPoint, float timeDuration, Action<> onShow, Action<> onHide,
		bool isAddReward, bool activeText, bool canTouchOutSide);
	// A won level's coins fly to the top bar's. The object hides.
	void FlyGameWin(Action<> onComplete);
	// An achievement's gems fly to the top bar's. The object goes.
	void FlyAchievement(Action<> onFinish);

private:
	void PutAbovePopups();
	void FlyToTopBar(Vector3 counter, float seconds, Action<> onThere, Action<> onOver);
	void Shrink(float delay, float seconds);
	void Arrive();
	void End();

	Action<> onHide;
	std::shared_ptr<void> flight; // keeps the map busy
	Ref<Image> iconReward;
	Ref<Text> txtNumber;
	Ref<Node> objRotate; // glows when it has arrived
	Ref<Button> btnBlur;

	COMPONENT(OneItemReward, Component, objMove, iconReward, txtNumber, objRotate, btnBlur)
};
