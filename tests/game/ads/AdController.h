#pragma once

#include "engine/device/Ads.h"
#include "engine/scene/Template.h"
#include "game/ads/IronSourceController.h"
#include "game/data/AssetBundleLoader.h"
#include "game/data/AssetBundleSupport.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "tests/game/analytics/Reports.h"

#include <algorithm>

// The advertising service is started and has one of each kind ready. It takes half a second to load one, and three to see it.
class AdController : public Reports {
protected:
	void SetUp() override {
		Reports::SetUp();
		Node* managers = Template::Read("PopupManager +PopupManager uiCanvas=@UICanvas\n\tUICanvas +Canvas sortingLayer=UIManager +Raycaster\n", "test");
		managers->Clone();
		Template::Discard(managers);
		Node::Create("AssetBundleLoader")->Add<AssetBundleLoader>();
		for (const char* path : {UIConstants::UILoadingTime, UIConstants::UIMsgBox}) {
			AssetBundleSupport::ListBundleUI[Files::Name(path)] = Template::Get(path);
		}
		settings->default_inter_show_place = 1;
		ads = Node::Create("ads")->Add<IronSourceController>();
		ads->DoInit();
		Pass(1);
	}

	// What the callers hear, each by its letter: "a1 b0".
	Action<bool> Listen(const std::string& name) {
		return [this, name](bool isShown) { told += (told.empty() ? "" : " ") + name + (isShown ? "1" : "0"); };
	}
	std::string Take() { return std::exchange(told, ""); }
	// Asks for an advertisement between two screens, and waits until it would be over.
	std::string AskForBreak() {
		ads->ShowInterstitial("Map", Listen("break"));
		Pass(5);
		return Take();
	}
	std::string AskForVideo() {
		ads->ShowRewardedVideo("WatchAdsMap", Listen("video"));
		Pass(4.5);
		return Take();
	}
	static size_t CountCalls(const std::string& name, const std::string& text = "") {
		return std::ranges::count_if(Device::GetCalls(), [&](const DeviceCall& call) { return call.name == name && (text.empty() || call.text == text); });
	}

	IronSourceController* ads = nullptr;
	std::string told;
};
