#pragma once

#include "engine/core/Component.h"
#include "game/level/kitchen/components/CollectionItemData.h"

namespace Gameplay {
	// Carries a pile of pictures in its template, for those who write a restaurant's files.
	class CollectionItem : public Component {
	public:
		CollectionItemData data;

		// All states that the data's bases and toppings can have.
		void CreateDefinitions() { data.LoadData(); }

		COMPONENT(CollectionItem, Component, data)
		OPERATIONS(CreateDefinitions)
	};
}
