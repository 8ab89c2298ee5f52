#pragma once

#include "engine/core/Component.h"
#include "game/seasons/TableEventCollection.h"

class Button;
class Image;
class ScrollView;
class Scrollbar;
class Text;

namespace EventCL {
	// The left page of a recipe: its dish, and a story that can be read once the dish is cooked or the book is over. When the dish is cooked,
	// the page also hands out the recipe's gift.
	class PageInforFood : public Component {
	public:
		// A row of the table, from 0.
		void InitData(int row);
		void CheckShowIconUnlock();
		// The dish has just been cooked.
		void ShowEffectUnlock();
		void OnClickBtnGiftBox();

	protected:
		void OnCreate() override;
		void OnEnable() override;

	private:
		void StopListening();
		void ShowCooked();
		void OnRevealed();
		void Claim();

		int indexPage = 0;
		std::shared_ptr<EventData> eventData;

		Ref<Button> btnGiftBox;
		Ref<Text> txtContentFood;
		Ref<Text> txtFoodName;
		Ref<Image> imgFood;
		Ref<ScrollView> scrollRoot;
		Ref<Scrollbar> scrollBar;

		COMPONENT(PageInforFood, Component, btnGiftBox, txtContentFood, txtFoodName, imgFood, scrollRoot, scrollBar)
	};
}
