#pragma once

#include "engine/core/OfRun.h"
#include "engine/values/DateTime.h"
#include "game/social/TableSocial.h"
#include "game/ui/popups/UIPopWindows.h"

// The base of the popups that shorten the wait for the next call to the team. They count it down, and close when it is over. A
// video takes some time off or ends it, gems always end it; the server does it, and then tells the new time. The chat opens them.
class SpeedUpPopup : public UIPopWindows {
public:
	// timeExpried: the end of the wait, as GetOwnTime tells it.
	void Init(DateTime timeExpried);
	// Translates a moment by the server's clock into TimeUtils::GetStableServerTime, which may differ a little. server: what the server's
	// clock says now.
	static DateTime GetOwnTime(DateTime moment, DateTime server);

protected:
	void OnStart() override;

	// Where the popups differ.
	enum class Video { Shortens, Ends }; // the wait
	struct Wait {
		int type; // MESSAGE_TYPE
		Video video;
		const char* adLocation; // for analytics, like the next two; reports know those of the two popups for hearts the other way round
		const char* watched;
		const char* bought;
		const char* txtContent; // keys
		const char* txtSpeedUp;
		// A video takes off videoSeconds; gemRate gems are the price for gemSeconds.
		int TableSocial::*videoSeconds;
		int TableSocial::*gemRate;
		int TableSocial::*gemSeconds;
	};
	static Wait ForCoins(Video video, const char* adLocation);
	static Wait ForHearts(Video video, const char* adLocation);
	virtual Wait GetWait() const = 0;

private:
	void UpdateTimer();
	int CalculateSpeedUpCost(int totalSecs) const;
	void OnClickBtnWatchAds();
	void OnVideoWatched(bool isWatched);
	void OnClickBtnGem();
	void OnGetRequestTimeEvent(DateTime boost, DateTime heart, DateTime coin, DateTime server);
	// Asks the server. A tip above the button says why it failed.
	void Ask(bool isEnded, Ref<Button> button, Action<> onDone);

	static inline OfRun<bool> isAsking; // for all of them: the popup may be closed and opened again meanwhile
	DateTime timeExpried;
	int geemNeedBuySpeedUp = 1;

	Ref<Button> btnWatchAd;
	Ref<Button> btnGem; // empty where only a video helps, like the two texts for it
	Ref<Text> txtGem;
	Ref<Text> txtSpeedUp;
	Ref<Text> txtContent;

	COMPONENT_BASE(SpeedUpPopup, UIPopWindows, btnWatchAd, btnGem, txtGem, txtSpeedUp, txtContent)
};

// For coins: a video takes some time off.
class UISpeedUpRequest : public SpeedUpPopup {
	Wait GetWait() const override { return ForCoins(Video::Shortens, "SPEED_UP_COIN"); }
	COMPONENT(UISpeedUpRequest, SpeedUpPopup)
};
// For coins: a video ends the wait.
class UISpeedUpRequestCoinReset : public SpeedUpPopup {
	Wait GetWait() const override { return ForCoins(Video::Ends, "SPEED_UP_COIN_RESET"); }
	COMPONENT(UISpeedUpRequestCoinReset, SpeedUpPopup)
};
// The same two for hearts.
class UISpeedUpRequestHeart : public SpeedUpPopup {
	Wait GetWait() const override { return ForHearts(Video::Shortens, "SPEED_UP_HEART_RESET"); }
	COMPONENT(UISpeedUpRequestHeart, SpeedUpPopup)
};
class UISpeedUpRequestHeartReset : public SpeedUpPopup {
	Wait GetWait() const override { return ForHearts(Video::Ends, "SPEED_UP_HEART"); }
	COMPONENT(UISpeedUpRequestHeartReset, SpeedUpPopup)
};
