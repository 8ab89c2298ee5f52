#pragma once

#include "game/ui/popups/UIPopWindows.h"

#include <memory>

struct APILoginResult;

// The base of popups that offer to connect an account. They close once it is connected; the first time, once the gift was taken.
class ConnectPopup : public UIPopWindows {
public:
	// What the first connected account brings: "20".
	static std::string GetReward();

protected:
	void OnStart() override;
	// Shows GetReward. The map then offers it no more.
	void ShowReward(Text& label);
	void OnLoginSucess(std::shared_ptr<APILoginResult> result, bool loginCloud);

	COMPONENT_BASE(ConnectPopup, UIPopWindows)
};
