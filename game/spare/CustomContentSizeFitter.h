#pragma once

#include "engine/ui/ContentSizeFitter.h"

namespace Nim::Tools {
	// A size fitter that keeps another object, such as a background, a little larger than its own.
	class CustomContentSizeFitter : public ContentSizeFitter {
	protected:
		void Arrange(int axis) override;

	private:
		Ref<Node> target;
		float expandX = 10;
		float expandY = 10;

		COMPONENT(CustomContentSizeFitter, ContentSizeFitter, target, expandX, expandY)
	};
}
