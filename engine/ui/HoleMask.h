#pragma once

#include "engine/core/EnumNames.h"
#include "engine/ui/Graphic.h"

#include <array>

enum class HoleShape { None, Ellipse, Rect };
ENUM_NAMES(HoleShape, "none", "ellipse", "rect")

// A cover of one colour with holes, which shows a player where to tap. Touches go through the holes.
//
//	cover->SetHole(0, HoleShape::Ellipse, place, {120, 80});
//
// It also answers to the names of a material, which may be set one by one:
//
//	cover->SetShader("UI/Mask_CircleRect");
//	cover->SetVector("_Center0", place);
//	cover->SetFloat("_SilderX0", 120);
class HoleMask : public Graphic {
public:
	static const int holeCount = 6;

	// Centre and half the width and height, in units around the pivot. Holes may overlap.
	void SetHole(int index, HoleShape shape, Vector2 center, Vector2 halfSize);
	void ClearHole(int index) { SetHole(index, HoleShape::None, {}, {}); }
	void ClearHoles();

	// Which holes are cut out, whatever others are set: "UI/Default" none, "UI/Mask_Circle", "UI/Mask_Rect", "UI/Mask_CircleRect",
	// "UI/Mask_TwoCircle" and "UI/Mask_ThreeCircle" what they say, "UI/Mask_Full" all, as if none was chosen.
	void SetShader(const std::string& name);
	// The centres of the ellipses, "_Center0" to "_Center2", and of the rectangles, "_RectCenter0" to "_RectCenter2".
	void SetVector(const std::string& name, Vector2 value);
	// Half their widths and heights: "_SilderX0", "_SilderY0", "_RectSliderX0", "_RectSliderY0" and so on.
	void SetFloat(const std::string& name, float value);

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

	Hole* FindNamed(const std::string& name, const char* ofEllipses, const char* ofRects);
	void ChooseHoles();

	std::array<Hole, holeCount> wanted; // by name: first the ellipses, then the rectangles
	std::array<Hole, holeCount> holes;  // those that are cut out
	unsigned cutHoles = ~0u;            // a bit for each
	float softness = 6;
	float cornerRadius = 24; // of rectangles

	COMPONENT(HoleMask, Graphic, softness, cornerRadius)
};
