#pragma once

#include "engine/core/Component.h"

// Keeps the device's screen lit while somebody plays. After two minutes without a touch the device's own time-out counts again.
class ScreenTimeOutModule : public Component {
protected:
	void OnCreate() override;
	void OnUpdate() override;
	void OnAppFocus(bool hasFocus) override;

private:
	static constexpr float SLEEP_TIME_OUT_SECONDS = 120;
	float idleTimeInSeconds = 0; // of real time

	COMPONENT(ScreenTimeOutModule, Component)
};
