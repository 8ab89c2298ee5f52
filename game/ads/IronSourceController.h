#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistent.h"

#include <string>

// The game's one way to advertisements.
class IronSourceController : public SingletonPersistent<IronSourceController> {
	COMPONENT(IronSourceController, SingletonPersistent<IronSourceController>)
public:
	bool isShowingInterstitial = false;
	// The player is being sent to buy something: coming back from there is no reason to show one. Buy buttons set it.
	bool GoToIAP = false;

	// Between two screens, if one is ready and allowed now. Calls back with whether it was shown.
	void ShowInterstitial(const std::string& placement, Action<bool> onResult, bool ignoreCheckRequirement = false, bool isResume = false);
	// A video with a reward is ready for this place.
	bool IsRewardVideoAvailable(const std::string& placementName);
	// canShow hears at once whether there is one; onFinish, whether it was watched to its end.
	void ShowRewardedVideo2(const std::string& adPlace, Action<bool> onFinish, Action<bool> canShow);
	// Whether the player may double a level's coins by watching one.
	bool IsShowDoubleCoinV2();
	// Tells the service how far the player is.
	static void UpdateSegment();
};
