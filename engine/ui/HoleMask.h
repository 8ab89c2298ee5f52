#pragma once

#include "engine/core/EnumNames.h"
#include "engine/ui/Graphic.h"

#include <array>

enum class HoleShape { None, Ellipse, Rect };
ENUM_NAMES(HoleShape, "none", "ellipse", "rect")

// A cover of one colour with up to three holes, which shows a player where to tap. Touches go through the holes.
class HoleMask : public Graphic {
public:
	static const int holeCount = 3;

	// Centre and half the width and height, in units around the pivot. Holes may overlap.
	void SetHole(int index, HoleShape shape, Vector2 center, Vector2 halfSize);
	void ClearHole(int index) { SetHole(index, HoleShape::None, {}, {}); }
	void ClearHoles();
	// The width of the seam in which the cover fades out.
	void SetSoftness(float units) { Change(softness, units); }

	bool Contains(Vector2 point) const override;

protected:
	void Build(Mesh& mesh) override;

private:
	struct Hole {
		HoleShape shape = HoleShape::None;
		Vector2 center;
		Vector2 halfSize;
		bool operator==(const Hole&) const = default;
		// From its edge; negative inside.
		float GetDistance(Vector2 point, float cornerRadius) const;
	};
	// From 0 in the middle of a seam's inner side to 1 on its outer side; below and above beyond them.
	float GetCover(Vector2 point) const;
	bool IsInHole(const Rect& cell) const;
	bool TouchesHole(const Rect& cell) const;
	void BuildCell(Mesh& mesh, const Rect& cell) const;

	std::array<Hole, holeCount> holes;
	float softness = 6;
	float cornerRadius = 24; // of rectangles

	COMPONENT(HoleMask, Graphic, softness, cornerRadius)
};
