#include "game/services/InAppReview.h"

#include "engine/core/Log.h"
#include "engine/device/Device.h"

static const char* GetCode(bool isDone) {
	return isDone ? "NoError" : "ErrorRequestingFlow";
}

void InAppReview::DoPreloadReviewInfo(Action<> onSuccess, Action<> onError) {
	Device::PrepareReview([onSuccess, onError](bool isReady) {
		Log::Info(std::string("DoPreloadReviewInfo 2 : ") + GetCode(isReady));
		canShowInAppReview = isReady;
		isReady ? onSuccess() : onError();
	});
}

void InAppReview::LauchInAppReview(Action<> onLauchReviewFail) {
	Log::Info("LauchInAppReview");
	if (!canShowInAppReview) {
		Log::Info("playReviewInfo is NULL");
		onLauchReviewFail();
		return;
	}
	Device::ShowReview([onLauchReviewFail](bool isShown) {
		Log::Info(std::string("playReviewInfoAsync :") + GetCode(isShown));
		if (!isShown) {
			onLauchReviewFail();
		}
	});
}
