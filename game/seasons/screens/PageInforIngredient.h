#pragma once

#include "engine/core/Component.h"
#include "game/seasons/TableEventCollection.h"

#include <array>

class Button;

namespace EventCL {
	class IngredientItem;
	class UICollectIngredientProgress;

	// The right page of a recipe: a card for each ingredient, and the way to more of them or to the finished dish. How the cards
	// lie is a layout of the template, which the recipe chooses.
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
		void ShowButtons(bool canFind, bool canCook, bool cannotCookYet);
		void ShowCards();
		int CountClaimed() const;
		void OnCooked();

		std::shared_ptr<EventData> eventData;

		Ref<UICollectIngredientProgress> progressIngredient;
		Ref<Button> btnFind;
		Ref<Button> btnCook;
		Ref<Button> btnCookDis;
		// By the recipe's ui_version; the cards of layout 0 are the first list, and so on.
		Ref<Node> uiTemplate0, uiTemplate1, uiTemplate2, uiTemplate3, uiTemplate4, uiTemplate5, uiTemplate6, uiTemplate7, uiTemplate8;
		using Cards = std::vector<Ref<IngredientItem>>;
		Cards listIngredient, listIngredient2, listIngredient3, listIngredient4, listIngredient5, listIngredient6, listIngredient7, listIngredient8, listIngredient9;

		COMPONENT(PageInforIngredient, Component, progressIngredient, btnFind, btnCook, btnCookDis, uiTemplate0, uiTemplate1, uiTemplate2, uiTemplate3,
			uiTemplate4, uiTemplate5, uiTemplate6, uiTemplate7, uiTemplate8, listIngredient, listIngredient2, listIngredient3, listIngredient4, listIngredient5,
			listIngredient6, listIngredient7, listIngredient8, listIngredient9)
	};
}
