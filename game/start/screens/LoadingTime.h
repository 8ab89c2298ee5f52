#pragma once

#include "game/ui/popups/UIPopWindows.h"

#include <optional>

// The spinner for short waits. Opened with LoadingParams; see UIUtils::ShowLoadIndicator.
class LoadingTime : public UIPopWindows {
public:
	// Calls back when that many seconds are over, and closes. Not when it is destroyed before.
	void OnLoading(float timeLoad = 5, Action<> onLoadingComplete = {}, std::optional<Vector3> worldPoint = {});

protected:
	void OnShowAnimation() override;
	void OnDestroy() override;

private:
	void Finish(const Action<>& onLoadingComplete);
	bool HidesMap() const;

	Ref<Image> iconLoading;
	Tween _tween;

	COMPONENT(LoadingTime, UIPopWindows, iconLoading)
};
