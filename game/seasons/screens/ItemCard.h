#pragma once

#include "engine/core/Component.h"

class Button;

namespace EventSP {
	class UISpecialEvent;

	// The gift beside a card that isn't turned over yet. A tap tells what is in it.
	class ItemCard : public Component {
	public:
		// indexReward: the gift's place in EventData::reward_state.
		void InitData(UISpecialEvent* controller, int indexReward);

	private:
		void OnClick();

		Ref<Button> btnGift;
		Ref<UISpecialEvent> controller;
		int indexReward = 0;

		COMPONENT(ItemCard, Component, btnGift)

		// --- nothing calls these yet ---
	public:
		// Draws it right above that layer and order, if it has a canvas.
		void SortingOrder(const std::string& sortingLayerName, int sortingOrder);
	};
}
