#pragma once

#include "engine/core/Component.h"

class Button;

namespace EventSP {
	class UISpecialEvent;

	// The gift beside a card that isn't turned over yet. A tap tells what is in it.
	class ItemCard : public Component {
	public:
		// indexReward: of the gift in the event's list.
		void InitData(UISpecialEvent* controller, int indexReward);
		// Puts its canvas right above that place, if it has one.
		void SortingOrder(const std::string& sortingLayerName, int sortingOrder);

	private:
		void OnClick();

		Ref<Button> btnGift;
		Ref<UISpecialEvent> controller;
		int indexReward = 0;

		COMPONENT(ItemCard, Component, btnGift)
	};
}
