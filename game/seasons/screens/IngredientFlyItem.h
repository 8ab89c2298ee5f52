#pragma once

#include "engine/core/Component.h"

class Image;
class Sprite;

namespace EventCL {
	// A card with an ingredient, on its way to the map's recipe book.
	class IngredientFlyItem : public Component {
	public:
		// Pops up after timeDelayShow seconds, and flies after timeDelayFly more.
		void Show(float timeDelayShow, float timeDelayFly, Sprite* sprLoad);

	private:
		Routine Fly(float timeDelayShow, float timeDelayFly);
		void Land();

		Ref<Node> objLight;
		Ref<Image> imgIcon;
		COMPONENT(IngredientFlyItem, Component, objLight, imgIcon)
	};
}
