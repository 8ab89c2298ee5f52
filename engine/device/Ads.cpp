#include "engine/device/Ads.h"

#include "engine/core/OfRun.h"
#include "engine/device/Device.h"
#include "engine/motion/Tween.h"
#include "engine/storage/Json.h"

#include <set>

AdKind Ads::interstitial("interstitial");
AdKind Ads::video("rewardedvideo");
AdKind Ads::offerWall("offerwall");
Listeners<AdImpression> Ads::onImpression;
Listeners<std::map<std::string, std::string>> Ads::onCredited;
Listeners<float> Ads::onBreak;

namespace {
	using Unit = std::pair<const AdKind*, std::string>;

	OfRun<bool> isStarted;
	OfRun<float> loadingTime{0.5f};
	OfRun<float> showingTime{3};
	OfRun<int> credits; // earned and not told yet
	OfRun<std::map<Unit, Tween>> loading;
	OfRun<std::set<Unit>> ready;
	OfRun<AdKind*> shown;
	OfRun<Tween> nextStep; // begins or ends the shown advertisement

	Tween After(float seconds, Action<> call) {
		return Tween::DelayedCall(seconds, std::move(call)).SetRealTime();
	}

	// Why it can't be shown; empty when it can.
	std::string FindProblem(const AdKind& ad) {
		if (nextStep) {
			return "another one is open";
		}
		if (!ad.IsReady()) {
			return "none is ready";
		}
		return Device::GetAnswer("ShowAd " + ad.name, true) ? "" : "it is damaged";
	}

	void FinishLoading(AdKind* ad, const std::string& unit) {
		bool isLoaded = isStarted && Device::GetAnswer("LoadAd " + ad->name, ad != &Ads::offerWall);
		if (isLoaded) {
			ready.insert({ad, unit});
			ad->onReady.Raise();
		} else {
			ad->onLoadFailed.Raise({1, isStarted ? "there is none right now" : "the service hasn't been started"});
		}
		ad->onAvailable.Raise(isLoaded);
	}

	void Finish(bool isWatched) {
		AdKind* ad = std::exchange(shown, nullptr);
		nextStep.Kill();
		Ads::onBreak.Raise(0);
		if (isWatched) {
			ad->onEnded.Raise();
		}
		if (isWatched && ad == &Ads::video) {
			ad->onRewarded.Raise();
		}
		ad->onClosed.Raise();
	}

	void Begin() {
		AdKind* ad = shown;
		nextStep = After(showingTime, [] { Finish(Device::GetAnswer("WatchAd", true)); });
		Ads::onBreak.Raise(showingTime);
		ad->onOpened.Raise();
		ad->onStarted.Raise();
		Ads::onImpression.Raise({"none", "notice", ad->name, 0});
	}
}

void AdKind::Load(const std::string& unit) {
	Tween& load = loading[{this, unit}];
	if (!load) {
		Device::Note("LoadAd", name + (unit.empty() ? "" : " " + unit));
		load = After(loadingTime, [this, unit] { FinishLoading(this, unit); });
	}
}

bool AdKind::IsReady(const std::string& unit) const {
	return ready.contains({this, unit});
}

bool AdKind::IsCapped(const std::string& place) const {
	return Device::GetAnswer("IsCapped " + place, false);
}

void AdKind::Show(const std::string& place) {
	Device::Note("ShowAd", name + " at " + place);
	std::string problem = FindProblem(*this);
	if (!problem.empty()) {
		After(0, [this, problem] { onShowFailed.Raise({2, problem}); });
		return;
	}
	ready.erase({this, ""});
	shown = this;
	nextStep = After(0, Begin);
}

void Ads::Start(const std::string&) {
	Device::Note("StartAds", "");
	isStarted = true;
	offerWall.Load();
}

void Ads::SetUser(const std::string& id) {
	Device::Note("SetAdUser", id);
}

void Ads::SetSegment(const AdSegment& segment) {
	Device::Note("SetAdSegment", ToJson(segment));
}

void Ads::SetPaused(bool isPaused) {
	isPaused ? nextStep.Pause() : nextStep.Resume();
}

bool Ads::IsOpen() {
	return shown;
}

void Ads::AskCredits() {
	After(0, [] {
		if (int earned = std::exchange(credits, 0)) {
			onCredited.Raise({{"credits", std::to_string(earned)}});
		}
	});
}

void Ads::Close() {
	if (nextStep) {
		Finish(false);
	}
}

void Ads::Click() {
	if (nextStep) {
		shown->onClicked.Raise();
	}
}

void Ads::SetTimes(float loading, float showing) {
	loadingTime = loading;
	showingTime = showing;
}

void Ads::EarnCredits(int count) {
	credits += count;
	if (isStarted) {
		AskCredits();
	}
}
