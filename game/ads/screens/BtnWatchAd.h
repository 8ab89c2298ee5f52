#pragma once

#include "engine/core/Component.h"
#include "engine/values/TimeSpan.h"

#include <string>

class Button;
class Text;

// The map's button that pays gems for a video. The map asks WatchAdManager once a second, and shows it while one may be watched.
class BtnWatchAd : public Component {
	Ref<Text> txtTimer;
	Ref<Button> btnWatchAd;
	Ref<Node> parentIpad; // where the tip is shown on tablets
	COMPONENT(BtnWatchAd, Component, txtTimer, btnWatchAd, parentIpad)
public:
	void SetActive(bool active);
	// "Free", or the time until the next video, for which the button is mostly hidden.
	void SetState(TimeSpan timer, bool canWatchAds);
	void SetText(const std::string& text);

protected:
	void OnStart() override;

private:
	void OnAdsLoad();
	void OnClick();
	void OnVideoAnswered(bool canShow);
	void OnVideoFinished(bool isWatched);
	void ShowTimeLeft();

	TimeSpan timer;
	bool canWatchAds = false;
	bool forceHideBtn = false; // hidden whatever the map says: while it asks for a video, and when there is none
};
