#include "game/seasons/screens/ItemCard.h"

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "game/seasons/screens/UISpecialEvent.h"
#include "game/ui/sound/AudioManager.h"

namespace EventSP {
	REGISTER(ItemCard)

	void ItemCard::InitData(UISpecialEvent* screen, int index) {
		controller = screen;
		indexReward = index;
		btnGift->onClick.Clear();
		btnGift->onClick.Add(this, &ItemCard::OnClick);
	}

	void ItemCard::OnClick() {
		AudioManager::PlaySoundBtn();
		controller->ShowRewarBox(btnGift->node->ToWorld({0, btnGift->node->GetSize().y / 2}), indexReward);
	}

	// --- nothing calls these yet ---

	void ItemCard::SortingOrder(const std::string& sortingLayerName, int sortingOrder) {
		if (auto* canvas = node->Get<Canvas>()) {
			canvas->SetSortingLayer(sortingLayerName);
			canvas->SetSortingOrder(sortingOrder + 1);
		}
	}
}
