#pragma once

#include "engine/core/EnumNames.h"
#include "engine/drawing/Sprite.h"
#include "engine/ui/Graphic.h"

// Auto cuts sprites with fixed borders into nine parts, so that only their middle stretches, and stretches the others.
enum class ImageMode { Auto, Simple, Sliced, Tiled };
ENUM_NAMES(ImageMode, "auto", "simple", "sliced", "tiled")

enum class FillMethod { Horizontal, Vertical, Radial };
ENUM_NAMES(FillMethod, "horizontal", "vertical", "radial")

// Where a fill begins: horizontally left or right, vertically at the bottom or top, around at any of the four.
enum class FillOrigin { Start, End, Left, Right, Bottom, Top };
ENUM_NAMES(FillOrigin, "start", "end", "left", "right", "bottom", "top")

// A picture in a rectangle; without a sprite, a plain colour. With a fill amount it is a bar or a round clock.
//
//	imgAvatar->SetSprite(Atlas::FindSprite("ui/icons/gem"));
//	imgProgress->SetFillAmount(0.4f);
class Image : public Graphic {
public:
	Sprite* GetSprite() const { return sprite; }
	void SetSprite(Sprite* newSprite);
	// The part that is shown, from 0 to 1. A sprite with fixed borders gets shorter instead of being cut off.
	float GetFillAmount() const { return fillAmount; }
	void SetFillAmount(float amount);
	void SetMode(ImageMode newMode) { Change(mode, newMode); }
	// Keeps the picture from being distorted: it is as large as its rectangle allows.
	void SetKeepAspect(bool isKeeping) { Change(keepAspect, isKeeping); }

	Vector2 GetPreferredSize() const override;
	void AddSprites(std::set<const Sprite*>& all) const override;

protected:
	void Build(Mesh& mesh) override;

private:
	Rect GetPictureRect() const;
	Rect GetFilledRect(Rect whole, Vector2 least = {}) const;
	void BuildRadial(Mesh& mesh, Rect rect, Rect uv) const;

	Ref<Sprite> sprite;
	ImageMode mode = ImageMode::Auto;
	float fillAmount = 1;
	FillMethod fillMethod = FillMethod::Horizontal;
	FillOrigin fillOrigin = FillOrigin::Start;
	bool keepAspect = false;

	COMPONENT(Image, Graphic, sprite, mode, fillAmount, fillMethod, fillOrigin, keepAspect)
};
