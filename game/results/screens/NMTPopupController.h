#pragma once

#include "game/results/screens/ContinueOfferController.h"

// The clock ran out: more time?
class NMTPopupController : public ContinueOfferController {
	COMPONENT(NMTPopupController, ContinueOfferController, centerBonusText)
public:
	void ShowFocusAnim() override;

protected:
	Kind GetKind() const override { return {BOOST_TYPE::NMT, "NMT", "iconTime", "nmt_tut"}; }
	int GetPrice() const override;
	int GetTimesPaid() const override;
	void UpdateUI() override;
	void PlayAnimToIcon(Action<> onFinishAnim) override;

private:
	Ref<Text> centerBonusText; // "+30"
};
