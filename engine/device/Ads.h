#pragma once

#include "engine/core/Action.h"
#include "engine/core/Members.h"

#include <map>
#include <string>

// Why an advertisement couldn't be loaded or shown.
struct AdError {
	int code = 0;
	std::string text;
};

// One showing of an advertisement, and what it earned.
struct AdImpression {
	std::string source; // the network that it came from
	std::string unit;
	std::string kind;   // AdKind::name
	double revenue = 0; // in US dollars
};

// What the service knows of the player when it chooses an advertisement.
struct AdSegment {
	bool isPaying = false;
	int purchaseCount = 0;
	std::map<std::string, std::string> values; // the game's own
	RECORD(isPaying, purchaseCount, values)
};

// One kind of advertisement: Ads::interstitial, Ads::video or Ads::offerWall. One is loaded ahead and shown once; then
// the next must be loaded.
//
//	Ads::video.onRewarded.Add(this, &UIBuyHeart::OnVideoWatched);
//	if (Ads::video.IsReady()) {
//		Ads::video.Show("HeartRecovery");
//	}
class AdKind {
public:
	explicit AdKind(std::string name) : name(std::move(name)) {}
	AdKind(const AdKind&) = delete;

	const std::string name;
	// A unit's advertisements are loaded apart from the usual ones.
	void Load(const std::string& unit = "");
	bool IsReady(const std::string& unit = "") const;
	// Whether enough have been shown at this place for now. It is up to the game to ask: Show doesn't.
	bool IsCapped(const std::string& place) const;
	// Covers the game until it is over.
	void Show(const std::string& place);

	// --- after Load ---
	Listeners<> onReady;
	Listeners<AdError> onLoadFailed;
	Listeners<bool> onAvailable; // after either of them: whether one is ready
	// --- after Show ---
	Listeners<AdError> onShowFailed; // nothing else comes then
	Listeners<> onOpened;
	Listeners<> onStarted;
	Listeners<> onClicked;
	Listeners<> onEnded;    // only when it was played to its end
	Listeners<> onRewarded; // then the player of a video has earned what was promised
	Listeners<> onClosed;
};

// The advertising service, played by a stand-in without network or money. In place of an advertisement the game's own
// screens show a notice for some seconds, when onBreak tells them; nothing waits for them. Device::GetCalls keeps the
// requests, and Device::SetAnswer decides what comes of them, by the kind's name or the place:
// "LoadAd rewardedvideo" and "ShowAd rewardedvideo" (usually true; there is no offer wall, unless told), "WatchAd" (the
// player stays until its end; usually true), "IsCapped GameWin" (usually false).
namespace Ads {
	extern AdKind interstitial; // between two screens
	extern AdKind video;        // pays for being watched
	extern AdKind offerWall;    // where players earn credits at the service; Start loads it

	// Must come first: nothing loads before. The key names the game's account.
	void Start(const std::string& appKey);
	void SetUser(const std::string& id);
	void SetSegment(const AdSegment& segment);
	// The game pauses or goes on, and an open advertisement with it.
	void SetPaused(bool isPaused);
	// Whether an advertisement covers the game. Keys are for it then.
	bool IsOpen();
	extern Listeners<AdImpression> onImpression;

	// Asks for what the player has earned on the offer wall and wasn't told yet. It comes as text under "credits".
	void AskCredits();
	extern Listeners<std::map<std::string, std::string>> onCredited;

	// --- for the notice ---
	// Tells for how many seconds the notice shall cover the game; 0 when it is over.
	extern Listeners<float> onBreak;
	// The player closes it before its end, or touches what it advertises.
	void Close();
	void Click();

	// --- for tests and scripts ---
	// In real seconds: usually it takes half a second to load one, and three to see it.
	void SetTimes(float loading, float showing);
	void EarnCredits(int count);
}
