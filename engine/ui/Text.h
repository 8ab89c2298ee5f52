#pragma once

#include "engine/core/EnumNames.h"
#include "engine/drawing/Font.h"
#include "engine/ui/Graphic.h"

#include <concepts>

ENUM_NAMES(HorizontalAlign, "left", "center", "right")
ENUM_NAMES(VerticalAlign, "top", "middle", "bottom")

// A text in a rectangle. Understands <b>, <i>, <color=#RRGGBB>, <size=N> and <sprite=ui/coin> unless rich is off.
//
//	txtPrice->SetText("250");
//	txtCount->SetText(3);
class Text : public Graphic {
public:
	const std::string& GetText() const { return text; }
	void SetText(std::string newText);
	void SetText(const char* newText) { SetText(std::string(newText ? newText : "")); }
	void SetText(std::integral auto number) { SetText(std::to_string(number)); }

	float GetFontSize() const { return size; }
	void SetFontSize(float newSize) { Change(size, newSize); }
	// The size it is drawn with: smaller when best fit had to shrink it.
	float GetShownFontSize() const;
	HorizontalAlign GetAlign() const { return align; }
	VerticalAlign GetVerticalAlign() const { return verticalAlign; }
	void SetWrapping(bool isWrapping) { Change(wraps, isWrapping); }
	void SetRich(bool isRich) { Change(rich, isRich); }
	// Shrinks the text until it fits its rectangle. One that isn't rich ends with dots when minSize is still too large.
	bool IsBestFit() const { return bestFit; }
	void SetBestFit(bool isOn) { Change(bestFit, isOn); }
	void SetBestFitSizes(float min, float max);
	// The line around the letters. An Outline beside the text has the same effect.
	Color GetOutlineColor() const { return outlineColor; }
	void SetOutlineColor(Color newColor) { Change(outlineColor, newColor); }
	void SetOutlineWidth(float width) { Change(outline, width); }

	// The size of the text on one line, and what it takes when wrapped into the rectangle as it is.
	float GetPreferredWidth() const;
	float GetWrappedWidth() const;
	float GetPreferredHeight() const;
	Vector2 GetPreferredSize() const override { return {GetPreferredWidth(), GetPreferredHeight()}; }
	int GetLineCount() const;
	// The size of other letters in this text's style, without wrapping and tags: for fields that are typed in.
	Vector2 GetSizeOf(const std::string& letters) const;

protected:
	void Build(Mesh& mesh) override;
	void BuildEffects(Mesh&) override {} // part of the style
	bool NoticeChange() override;
	Color GetTint() const override { return {1, 1, 1, color.a}; }
	Affine GetPlace(const Affine& toScreen) const override;

private:
	TextStyle MakeStyle() const;
	TextShape MakeShape() const;
	float GetSettledScale() const;

	std::string text;
	std::string font = "Text";
	float size = 40;
	HorizontalAlign align = HorizontalAlign::Center;
	VerticalAlign verticalAlign = VerticalAlign::Middle;
	bool wraps = true;
	bool rich = true;
	float lineSpacing = 1;
	float letterSpacing = 0; // a fraction of the size
	float outline = 0;       // in units; 0 = none
	Color outlineColor = {0.29f, 0.16f, 0.16f, 1};
	bool bestFit = false;
	float minSize = 10; // for best fit
	float maxSize = 0;  // for best fit; 0 = size

	COMPONENT(Text, Graphic, text, font, size, align, verticalAlign, wraps, rich, lineSpacing, letterSpacing, outline, outlineColor, bestFit,
		minSize, maxSize)

	// What the triangles were made for.
	float shapedScale = 0;
	unsigned shapedGeneration = 0;
	Color shapedColor;
	// The scale on the screen, and since when it has been the same.
	float currentScale = 0;
	int steadyFrames = 0;
	// Sizes that were asked for, until something changes.
	struct Measured {
		unsigned revision = 0;
		float width = 0;
		Vector2 size;
	};
	mutable Measured onOneLine;
	mutable Measured wrapped;
	Vector2 Measure(Measured& measured, float width) const;
	Vector2 MeasureWrapped() const;
};
