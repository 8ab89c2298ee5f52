#pragma once

#include "game/seasons/IngredientData.h"
#include "game/ui/popups/UIPopWindows.h"

namespace EventCL {
	class IngredientFlyItem;

	// After a won level: cards with its ingredient fly into the map's recipe book. It closes by itself.
	class UICollectEventCL : public UIPopWindows {
	public:
		void InitData(const IngredientData& ingreData);

	protected:
		void OnShowAnimation() override { FinishShowing(); }
		void HideAnimationSound() override {}

	private:
		void CloseByItself();

		std::vector<Ref<IngredientFlyItem>> listCard;
		float timeDelayShow = 0.1f;
		float timeDelayFly = 0.5f;

		COMPONENT(UICollectEventCL, UIPopWindows, listCard, timeDelayShow, timeDelayFly)
	};
}
