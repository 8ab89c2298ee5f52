#pragma once

#include "engine/ui/Graphic.h"

// The line around a hole in the lessons' cover, equally wide whatever the hole's shape is.
class FocusRing : public Graphic {
protected:
	void Build(Mesh& mesh) override;

private:
	bool isRect = false; // or else an ellipse

	COMPONENT(FocusRing, Graphic, isRect)
};
