#include "game/seasons/screens/UICollectEventCL.h"

#include "game/foundation/MonoExtensions.h"
#include "game/seasons/screens/IngredientFlyItem.h"
#include "game/seasons/screens/RecipePictures.h"

namespace EventCL {
	REGISTER(UICollectEventCL)

	void UICollectEventCL::InitData(const IngredientData& ingreData) {
		constexpr float SECONDS = 4;
		Sprite* picture = FindRecipePicture(ingreData.GetFlyIcon());
		for (int i = 0; i < int(listCard.size()); i++) {
			listCard[size_t(i)]->node->SetActive(true);
			listCard[size_t(i)]->Show(float(i) * 0.1f + timeDelayShow, float(i) * 0.2f + timeDelayFly, picture);
		}
		MonoExtensions::InvokeSafe(this, &UICollectEventCL::CloseByItself, SECONDS);
	}

	void UICollectEventCL::CloseByItself() {
		OnClickBtnClose();
	}
}
