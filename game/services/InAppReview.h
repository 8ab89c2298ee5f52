#pragma once

#include "engine/core/Action.h"
#include "engine/core/OfRun.h"

// The store's own window for rating the game. It must be preloaded, and the store may not give it: then the caller opens the store's
// page.
class InAppReview {
public:
	static void DoPreloadReviewInfo(Action<> onSuccess = {}, Action<> onError = {});
	static bool CanLauchInAppReview() { return canShowInAppReview; }
	static void LauchInAppReview(Action<> onLauchReviewFail);

private:
	static inline OfRun<bool> canShowInAppReview;
};
