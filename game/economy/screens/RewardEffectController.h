#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Vector.h"

class Image;
class Renderer;
class Text;
struct GameRewardItem;
enum class REWARD_TYPE : int;

// A reward's picture that flies along a curve, above every popup, and draws sparks behind it. Only
// developers' tools show it yet.
class RewardEffectController : public Component {
public:
	// p_deltaP1 bends the curve: {0.5, 1} pulls it towards the point that lies half of the width to the right of the start and the
	// whole height above it. 0,0 is a straight line. It and the scales hold for later flights, too.
	static void Create(const GameRewardItem& gameRewardItem, Action<> onEndAnimationCb, Vector3 startPos, Vector3 endPos, Vector2 p_deltaP1,
		float startScale, float endScale);
	static void Create(const GameRewardItem& gameRewardItem, Action<> onEndAnimationCb, Vector3 startPos, Vector3 endPos);

	void Init(const GameRewardItem& gameRewardItem, Action<> onAnimationEndCb, Vector3 from, Vector3 end);
	void Dispose();

private:
	void SetupLayers();
	void StartFly(Vector3 from, Vector3 end);

	static inline Vector2 deltaP1;
	static inline float scaleFrom = 0.2f;
	static inline float scaleTo = 1.1f;

	Ref<Image> imgIcon; // on a canvas of its own
	Ref<Text> txtRewards;
	std::vector<Ref<Renderer>> particleSystemRenderers;
	Action<> onAnimationEnd;

	COMPONENT(RewardEffectController, Component, imgIcon, txtRewards, particleSystemRenderers)

	// --- nothing calls these yet ---
public:
	// Where that kind of reward is counted: on the top bar, or else at the map's shop. 0,0 when that isn't there.
	static Vector3 GetTargetPos(REWARD_TYPE kind);
};
