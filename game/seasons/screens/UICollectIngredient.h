#pragma once

#include "game/seasons/IngredientData.h"
#include "game/ui/popups/UIPopWindows.h"

class Image;

namespace EventCL {
	// Shows an ingredient of which the player has enough now. Then the map opens the recipe book, where the ingredient's gift waits.
	class UICollectIngredient : public UIPopWindows {
	public:
		void InitData(const IngredientData& ingreData);

	private:
		Ref<Image> iconIngre;
		COMPONENT(UICollectIngredient, UIPopWindows, iconIngre)
	};
}
