#pragma once

#include "game/ui/popups/UIPopWindows.h"

// What ends a level without end, told once more in a banner. It goes by itself.
class UIGoalEndless : public UIPopWindows {
public:
	void OnClickBtnOutSide() override {}

protected:
	void OnShowAnimation() override;
	void OnHideAnimation(Action<> onHideDone) override;

private:
	void ShowConditions();

	Ref<Node> groupCondition;
	Ref<Node> barConditon;

	COMPONENT(UIGoalEndless, UIPopWindows, groupCondition, barConditon)
};
