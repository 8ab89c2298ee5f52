#include "engine/ui/Text.h"

#include "engine/core/Node.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/UICamera.h"

#include <algorithm>
#include <cmath>

REGISTER(Text)

namespace {
	// Letters are drawn anew when the text has stood still at another scale for so many frames.
	const int framesUntilSteady = 6;
}

void Text::SetText(std::string newText) {
	Change(text, newText);
}

void Text::SetBestFitSizes(float min, float max) {
	Change(minSize, min);
	Change(maxSize, max);
}

TextStyle Text::MakeStyle() const {
	TextStyle style;
	style.font = font;
	style.size = size;
	style.lineSpacing = lineSpacing;
	style.letterSpacing = letterSpacing;
	style.outline = outline;
	style.color = color.WithAlpha(1);
	style.outlineColor = outlineColor;
	style.horizontal = align;
	style.vertical = verticalAlign;
	style.wraps = wraps;
	style.isRich = rich;
	if (bestFit) {
		style.bestFitMax = maxSize > 0 ? maxSize : size;
		style.bestFitMin = std::min(minSize, style.bestFitMax);
	}
	for (Component* component : node->GetComponents()) {
		auto* shadow = dynamic_cast<Shadow*>(component);
		if (!shadow || !shadow->IsEnabled()) {
			continue;
		}
		Vector2 way = shadow->GetEffectDistance();
		if (dynamic_cast<Outline*>(shadow)) {
			style.outline = std::max(std::abs(way.x), std::abs(way.y));
			style.outlineColor = shadow->GetEffectColor();
		} else {
			style.shadow = way;
			style.shadowColor = shadow->GetEffectColor();
		}
	}
	return style;
}

// --- size ---

Vector2 Text::Measure(Measured& measured, float width) const {
	if (measured.revision != GetRevision() || measured.width != width) {
		TextStyle style = MakeStyle();
		style.bestFitMin = style.bestFitMax = 0;
		measured = {GetRevision(), width, Fonts::Measure(text, style, width)};
	}
	return measured.size;
}

float Text::GetPreferredWidth() const {
	return std::ceil(Measure(onOneLine, 0).x);
}

Vector2 Text::MeasureWrapped() const {
	return Measure(wrapped, wraps ? std::max(node->GetSize().x, 0.f) : 0);
}

float Text::GetWrappedWidth() const {
	return std::ceil(MeasureWrapped().x);
}

float Text::GetPreferredHeight() const {
	return std::ceil(MeasureWrapped().y);
}

Vector2 Text::GetSizeOf(const std::string& letters) const {
	TextStyle style = MakeStyle();
	style.isRich = false;
	return Fonts::Measure(letters, style);
}

float Text::GetShownFontSize() const {
	return bestFit ? MakeShape().fontSize : size;
}

int Text::GetLineCount() const {
	return MakeShape().lineCount;
}

// --- drawing ---

// The scale that letters are made for. At first it is the canvas's, so that a popup that grows while it opens needs no others.
float Text::GetSettledScale() const {
	if (shapedScale > 0 && steadyFrames >= framesUntilSteady) {
		return currentScale;
	}
	if (shapedScale > 0) {
		return shapedScale;
	}
	const Canvas* canvas = GetCanvas();
	while (canvas && canvas->IsNested()) {
		canvas = canvas->node->GetParent()->GetAbove<Canvas>();
	}
	return UICamera::GetPixelsPerUnit() * (canvas ? canvas->node->GetWorldScale().x : 1);
}

TextShape Text::MakeShape() const {
	return Fonts::Shape(text, MakeStyle(), node->GetSize(), GetSettledScale());
}

bool Text::NoticeChange() {
	float scale = node->GetWorld().up.Length() * UICamera::GetPixelsPerUnit();
	steadyFrames = std::abs(scale - currentScale) < 1e-3f * scale ? steadyFrames + 1 : 0;
	currentScale = scale;
	bool isBlurred = steadyFrames == framesUntilSteady && std::abs(scale - shapedScale) > 0.01f * shapedScale && scale > 0;
	return isBlurred || shapedGeneration != Fonts::GetGeneration() || !(shapedColor == color.WithAlpha(1));
}

void Text::Build(Mesh& mesh) {
	TextShape shape = MakeShape();
	shapedScale = shape.scale;
	shapedGeneration = shape.generation;
	shapedColor = color.WithAlpha(1);
	for (const TextShape::Piece& piece : shape.pieces) {
		mesh.Use(piece.texture);
		int first = int(mesh.vertices.size()) - mesh.pieces.back().firstVertex;
		mesh.vertices.insert(mesh.vertices.end(), piece.vertices.begin(), piece.vertices.end());
		for (int index : piece.indices) {
			mesh.indices.push_back(first + index);
		}
	}
}

// The letters count from the lower left corner. They are sharp when they stand on whole pixels.
Affine Text::GetPlace(const Affine& toScreen) const {
	Affine place = toScreen;
	place.origin = toScreen.Point(node->GetRect().Min());
	bool isUpright = std::abs(place.right.y) < 1e-4f && std::abs(place.up.x) < 1e-4f;
	if (isUpright && std::abs(place.right.x - shapedScale) < 1e-3f && std::abs(place.up.y + shapedScale) < 1e-3f) {
		place.origin = Vector2(std::round(place.origin.x), std::round(place.origin.y));
	}
	return place;
}
