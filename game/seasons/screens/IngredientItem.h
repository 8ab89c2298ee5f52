#pragma once

#include "engine/core/Component.h"
#include "game/seasons/TableEventCollection.h"

class Button;
class Image;
class Sprite;
class Text;

namespace EventCL {
	class PageInforIngredient;

	// The card of an ingredient in the recipe book. When the player has enough of the ingredient, the card hands out its gift as soon as the
	// book opens.
	class IngredientItem : public Component {
	public:
		void InitData(std::shared_ptr<EventData> book, PageInforIngredient* page);
		// For a card that the recipe has no ingredient for.
		void DisableStatus();
		// Ticks the ingredient off and hands out its gift.
		void CreatReward();
		void OnClickBtnGift();
		void OnClickBtnFind();

	protected:
		void OnCreate() override;

	private:
		void ShowOver();
		void ShowProgress();
		Routine TickOff();
		void Claim();

		std::shared_ptr<EventData> eventData;
		IngredientData ingreData;
		Ref<PageInforIngredient> controller;

		int currentIndex = 0; // the ingredient's place in the recipe
		Ref<Node> groupProcess;
		Ref<Image> imgProcess;
		Ref<Image> icon;
		Ref<Image> iconChecked;
		Ref<Image> imgCard;
		Ref<Sprite> sprCard;
		Ref<Sprite> sprCardDis;
		Ref<Sprite> sprCardCollected;
		Ref<Text> txtScore;
		Ref<Text> txtFoodName;
		Ref<Button> btnGift;
		Ref<Button> btnFind;

		COMPONENT(IngredientItem, Component, currentIndex, groupProcess, imgProcess, icon, iconChecked, imgCard, sprCard, sprCardDis, sprCardCollected, txtScore,
			txtFoodName, btnGift, btnFind)
	};
}
