#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/motion/Tween.h"
#include "game/data/GameRewardItem.h"
#include "game/ui/effects/RouteSetup.h"

#include <vector>

class EffectFlyReward;
class GameRewardController;
class Image;
class Renderer;
class Sprite;
class Text;

namespace Nim::Tools {
	class Route;
	class RouteFly;
}

// One reward in a row of them: its picture and how much of it. A copy of it can fly, to the top bar or to another cell, when a
// RouteFly is on the same object. It never gives the player anything.
class RewardItem : public Component {
public:
	REWARD_TYPE rewardType = REWARD_TYPE::COIN;
	int quantity = 0;
	GameRewardItem item; // the line that it shows
	Ref<Text> txtRewards;
	Ref<Image> imgIcon;

	// --- what it shows ---
	// The kind's picture, which fades in if asked to, and the amount.
	void Init(const GameRewardItem& item, bool isSetAlpha);
	// The same with a pop, and always fading in.
	void SetData(const GameRewardItem& item);
	// With this picture, or the kind's own; and in this size, unless it is 0.
	void SetDataItem(const GameRewardItem& item, Sprite* sprite = nullptr, float scale = 0);
	// Another kind, amount or text than the line's own: NONE and anything below 0 mean the line's.
	void SetDataItem(const GameRewardItem& item, REWARD_TYPE type, int quantity, const std::string& text, Sprite* sprite = nullptr, float scale = 0);
	void SetImage(const GameRewardItem& item, bool isSetAlpha);
	// An alpha of 0 fades it in.
	void SetImage(Sprite* sprite, float alpha = 1);
	void SetTextNumber(const GameRewardItem& item);
	void SetTextNumber(const std::string& text);

	// --- its effects ---
	// Puts it above the popups, on a canvas of its own, before it flies.
	void SetupLayer();
	void SetActiveParticle(bool isActive);

	// --- flying; the callback runs when it has arrived, and the object goes ---
	virtual void PlayFlyToTopBar(const std::vector<Ref<Nim::Tools::Route>>& routes, const Nim::Tools::RouteSetup& routeSetup, Action<> onCompleted,
		float speed = -1, bool isScale = false, EffectFlyReward* effectFly = nullptr);
	// On the usual way.
	virtual void PlayFlyToTopBar(const Nim::Tools::RouteSetup& routeSetup, Action<> onCompleted, bool isScale = false);
	// From a reward box to its place in the row.
	virtual void PlayFlyToItemReward(const Nim::Tools::RouteSetup& routeSetup, Action<> onCompleted);

protected:
	void OnCreate() override;

private:
	using Routes = std::vector<Ref<Nim::Tools::Route>>;
	Routine FlyToTopBar(Routes routes, Nim::Tools::RouteSetup routeSetup, Action<> onCompleted, float speed, bool isScale, Ref<EffectFlyReward> trail);
	void Fly(Routes routes, const Nim::Tools::RouteSetup& routeSetup, Action<> onCompleted, float speed = -1, float delay = 0);
	void SendTrail(EffectFlyReward* original, const Routes& routes, Nim::Tools::RouteSetup routeSetup, float delay);

	Ref<Node> flyAnimation; // particles
	Ref<EffectFlyReward> effectFlyReward; // follows it to the top bar; may be missing
	float delayFly = 1;
	Nim::Tools::ScaleSetup scaleOrigin; // before it flies to the top bar
	Ref<Nim::Tools::RouteFly> myRouteFly;
	Tween fade; // of the picture

	COMPONENT(RewardItem, Component, rewardType, txtRewards, imgIcon, rootObj, flyAnimation, lightRotationParticle, particleSystemRender, effectFlyReward,
		delayFly)

	// --- nothing calls these yet ---
public:
	Ref<Node> rootObj; // the whole cell, for those who hide it or let it grow

	// Shows the kind's picture, without fading it in.
	void LoadIcon(const GameRewardItem& item);
	// Sorts its particles above one another.
	void SetLayer();
	// Shows the light that turns around it.
	void SetActiveLightRotation();
	// It shrinks until it is gone.
	void PlayHideAnim();
	// Flies there in a straight line, after a pop and a wait, and stays. The callback runs when it has arrived.
	void PlayFlyToTopBarNormal(Vector3 endPos, float timeDuration, Action<> onHideCallBack = {}, float delay = 0, bool playRotate = false);
	// Flies there in a straight line, after a wait, and stays; with playBoxAnim only once the controller's box gives out its rewards.
	void PlayFlyAnimation(Vector3 targetPos, float delay, float duration, Action<> onComplete = {}, GameRewardController* controller = nullptr,
		bool playBoxAnim = false);

private:
	Ref<Node> lightRotationParticle;
	std::vector<Ref<Renderer>> particleSystemRender;
};
