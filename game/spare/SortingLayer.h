#pragma once

#include "engine/core/Component.h"

#include <string>

namespace Nim::Tools {
	// Gives the particles or the skeleton beside it their place among the canvases.
	class SortingLayer : public Component {
	protected:
		void OnStart() override;

	private:
		std::string sortingLayerName;
		int sortingOrder = 0;

		COMPONENT(SortingLayer, Component, sortingLayerName, sortingOrder)
	};
}
