#pragma once

#include "game/seasons/IngredientData.h"
#include "game/ui/popups/UIPopWindows.h"

class Image;

namespace EventCL {
	// Shows an ingredient of which there is enough. The map opens the recipe book after it, where its gift waits.
	class UICollectIngredient : public UIPopWindows {
	public:
		void InitData(const IngredientData& ingreData);

	private:
		Ref<Image> iconIngre;
		COMPONENT(UICollectIngredient, UIPopWindows, iconIngre)
	};
}
