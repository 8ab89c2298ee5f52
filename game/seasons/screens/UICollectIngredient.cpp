#include "game/seasons/screens/UICollectIngredient.h"

#include "game/seasons/screens/RecipePictures.h"

namespace EventCL {
	REGISTER(UICollectIngredient)

	void UICollectIngredient::InitData(const IngredientData& ingreData) {
		ShowRecipePicture(iconIngre, ingreData.icon);
	}
}
