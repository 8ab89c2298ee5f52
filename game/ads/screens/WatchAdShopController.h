#pragma once

#include "game/ads/screens/WatchAdController.h"

// Offers gems for a video when the player leaves the shop. It closes after one.
class WatchAdShopController : public WatchAdController {
	COMPONENT(WatchAdShopController, WatchAdController)
public:
	void OnShow() override;

protected:
	void OnClickBtnWatch() override;
	WatchAdPayment GetPayment() override;
};
