#pragma once

#include "game/shop/screens/BundleBase.h"

class Button;

// The shop's way to the offer wall, where players earn gems.
class BundleOfferWallItem : public BundleBase {
protected:
	void OnStart() override;

private:
	Ref<Button> btnAction;
	Ref<Button> btnInfor;

	COMPONENT(BundleOfferWallItem, BundleBase, btnAction, btnInfor)
};
