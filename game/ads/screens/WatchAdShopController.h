#pragma once

#include "game/ads/screens/WatchAdController.h"

// The same when the player leaves the shop. One video, and it closes.
class WatchAdShopController : public WatchAdController {
	COMPONENT(WatchAdShopController, WatchAdController)
public:
	void OnShow() override;

protected:
	void OnClickBtnWatch() override;
	WatchAdPayment GetPayment() override;
};
