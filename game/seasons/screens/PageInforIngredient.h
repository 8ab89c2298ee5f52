#pragma once

#include "engine/core/Component.h"
#include "game/seasons/TableEventCollection.h"

#include <array>

class Button;

namespace EventCL {
	class IngredientItem;
	class UICollectIngredientProgress;

	// The right page of a recipe: a card for each ingredient, a button that leads to the next level while some are missing, and one that
	// cooks the dish. The template has several layouts of the cards; the recipe chooses one.
	class PageInforIngredient : public Component {
	public:
		// A row of the table, from 0.
		void InitData(int row);
		// The dish can be cooked once all ingredients were claimed.
		void CheckShowBtnCook();
		void SetTotalProgressDone();

		void OnClickBtnCook();
		void OnClickBtnCookDis() {}
		void OnClickBtnFind();
		void OnClickBtnGiftBox();

	protected:
		void OnCreate() override;

	private:
		void ShowButton(const Button* shown); // null: none of the three
		void ShowCards();
		int CountClaimed() const;
		void OnCooked();

		std::shared_ptr<EventData> eventData;

		Ref<UICollectIngredientProgress> progressIngredient;
		Ref<Button> btnFind;
		Ref<Button> btnCook;
		Ref<Button> btnCookDis;
		// The layouts by the recipe's ui_version, and the cards of each: those of uiTemplate0 are in listIngredient, and so on.
		Ref<Node> uiTemplate0, uiTemplate1, uiTemplate2, uiTemplate3, uiTemplate4, uiTemplate5, uiTemplate6, uiTemplate7, uiTemplate8;
		using Cards = std::vector<Ref<IngredientItem>>;
		Cards listIngredient, listIngredient2, listIngredient3, listIngredient4, listIngredient5, listIngredient6, listIngredient7, listIngredient8, listIngredient9;

		COMPONENT(PageInforIngredient, Component, progressIngredient, btnFind, btnCook, btnCookDis, uiTemplate0, uiTemplate1, uiTemplate2, uiTemplate3,
			uiTemplate4, uiTemplate5, uiTemplate6, uiTemplate7, uiTemplate8, listIngredient, listIngredient2, listIngredient3, listIngredient4, listIngredient5,
			listIngredient6, listIngredient7, listIngredient8, listIngredient9)
	};
}
