#include "game/seasons/screens/UICollectIngredientProgress.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace EventCL {
	REGISTER(UICollectIngredientProgress)

	void UICollectIngredientProgress::Show(int count, int total) {
		imgProgress->SetFillAmount(total > 0 ? float(count) / float(total) : 0);
		txtProgress->SetText(std::to_string(count) + "/" + std::to_string(total));
	}

	void UICollectIngredientProgress::ShowDone(int total) {
		Show(total, total);
		iconDone->SetActive(true);
		btnGift->node->SetActive(false);
	}
}
