#pragma once

#include "engine/core/Component.h"

class Button;
class Image;
class Text;

namespace EventCL {
	// How many of a recipe's ingredients are complete, and the gift for all of them.
	class UICollectIngredientProgress : public Component {
	public:
		void Show(int count, int total);
		void ShowDone(int total);

		Ref<Button> btnGift;

	private:
		Ref<Image> imgProgress;
		Ref<Text> txtProgress;
		Ref<Node> iconDone;
		COMPONENT(UICollectIngredientProgress, Component, btnGift, imgProgress, txtProgress, iconDone)
	};
}
