#pragma once

#include "engine/core/Action.h"

// The store's own window for rating the game. It must be asked for first, and may not come: then the store's page is opened.
class InAppReview {
public:
	static void DoPreloadReviewInfo(Action<> onSuccess = {}, Action<> onError = {});
	static bool CanLauchInAppReview() { return canShowInAppReview; }
	static void LauchInAppReview(Action<> onLauchReviewFail);

private:
	static inline bool canShowInAppReview = false;
};
