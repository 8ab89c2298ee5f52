#include "engine/ui/Image.h"

#include "engine/core/Node.h"

#include <algorithm>
#include <cmath>

REGISTER(Image)

namespace {
	const size_t mostTiles = 4000;

	// Adds the picture that fills the rectangle, as far as it lies in the window.
	void AddCut(Mesh& mesh, const Rect& rect, const Rect& uv, const Rect& window) {
		Rect seen = rect.Cut(window);
		if (seen.width <= 0 || seen.height <= 0) {
			return;
		}
		Vector2 scale(uv.width / rect.width, uv.height / rect.height);
		mesh.AddQuad(seen, {}, {uv.x + (seen.x - rect.x) * scale.x, uv.y + (rect.Max().y - seen.Max().y) * scale.y, seen.width * scale.x, seen.height * scale.y});
	}

	// Where a sprite's visible part lies when the whole sprite fills the rectangle.
	Rect GetDrawnRect(const Sprite* sprite, const Rect& rect) {
		Vector2 scale(rect.width / sprite->size.x, rect.height / sprite->size.y);
		const Rect& drawn = sprite->drawn;
		return {rect.x + drawn.x * scale.x, rect.y + drawn.y * scale.y, drawn.width * scale.x, drawn.height * scale.y};
	}

	// The lines between the fixed borders and the middle, along one direction: places in the rectangle and in the texture.
	struct Cuts {
		float place[4];
		float uv[4];
	};
	Cuts GetCuts(float start, float length, float size, float before, float after, float drawnStart, float drawnLength) {
		float squeeze = std::min(1.f, length / std::max(before + after, 1e-3f));
		float middle = size - before - after;
		auto find = [&](float at) {
			if (at <= before) {
				return start + at * squeeze;
			}
			if (at >= size - after) {
				return start + length - (size - at) * squeeze;
			}
			return start + before * squeeze + (at - before) / middle * (length - (before + after) * squeeze);
		};
		Cuts cuts;
		const float lines[4] = {drawnStart, before, size - after, drawnStart + drawnLength};
		for (int i = 0; i < 4; i++) {
			float at = std::clamp(lines[i], drawnStart, drawnStart + drawnLength);
			cuts.place[i] = find(at);
			cuts.uv[i] = (at - drawnStart) / drawnLength;
		}
		return cuts;
	}

	void AddSliced(Mesh& mesh, const Sprite* sprite, const Rect& rect) {
		const float* slice = sprite->slice;
		const Rect& drawn = sprite->drawn;
		Cuts across = GetCuts(rect.x, rect.width, sprite->size.x, slice[0], slice[2], drawn.x, drawn.width);
		Cuts up = GetCuts(rect.y, rect.height, sprite->size.y, slice[3], slice[1], drawn.y, drawn.height);
		Rect uv = sprite->GetUv();
		for (int y = 0; y < 4; y++) {
			for (int x = 0; x < 4; x++) {
				mesh.AddVertex({across.place[x], up.place[y]}, {}, {uv.x + across.uv[x] * uv.width, uv.y + (1 - up.uv[y]) * uv.height});
			}
		}
		for (int y = 0; y < 3; y++) {
			for (int x = 0; x < 3; x++) {
				if (across.place[x + 1] > across.place[x] && up.place[y + 1] > up.place[y]) {
					int corner = y * 4 + x;
					mesh.AddTriangle(corner, corner + 4, corner + 5);
					mesh.AddTriangle(corner, corner + 5, corner + 1);
				}
			}
		}
	}

	void AddTiled(Mesh& mesh, const Sprite* sprite, const Rect& rect) {
		Vector2 size = sprite->size;
		if (rect.width / size.x * (rect.height / size.y) > mostTiles) {
			return;
		}
		for (float y = rect.y; y < rect.Max().y; y += size.y) {
			for (float x = rect.x; x < rect.Max().x; x += size.x) {
				AddCut(mesh, GetDrawnRect(sprite, {x, y, size.x, size.y}), sprite->GetUv(), rect);
			}
		}
	}
}

void Image::SetSprite(Sprite* newSprite) {
	if (sprite.Get() != newSprite || sprite.WasSet() != (newSprite != nullptr)) {
		sprite = newSprite;
		MarkDirty();
	}
}

void Image::SetFillAmount(float amount) {
	Change(fillAmount, std::clamp(amount, 0.f, 1.f));
}

Vector2 Image::GetPreferredSize() const {
	return sprite ? sprite->size : Vector2();
}

Rect Image::GetPictureRect() const {
	Rect rect = node->GetRect();
	if (!keepAspect || !sprite || rect.width <= 0 || rect.height <= 0) {
		return rect;
	}
	Vector2 size = sprite->size * std::min(rect.width / sprite->size.x, rect.height / sprite->size.y);
	return {rect.Center().x - size.x / 2, rect.Center().y - size.y / 2, size.x, size.y};
}

Rect Image::GetFilledRect(Rect whole, Vector2 least) const {
	bool isAcross = fillMethod == FillMethod::Horizontal;
	float full = isAcross ? whole.width : whole.height;
	float length = std::min(std::max(full * fillAmount, isAcross ? least.x : least.y), full);
	float start = fillOrigin == FillOrigin::End || fillOrigin == FillOrigin::Right || fillOrigin == FillOrigin::Top ? full - length : 0;
	return isAcross ? Rect{whole.x + start, whole.y, length, whole.height} : Rect{whole.x, whole.y + start, whole.width, length};
}

void Image::Build(Mesh& mesh) {
	if (fillAmount <= 0 || (sprite.WasSet() && (!sprite || !sprite->texture))) {
		return;
	}
	Rect whole = GetPictureRect();
	if (whole.width <= 0 || whole.height <= 0) {
		return;
	}
	bool isFilled = fillAmount < 1;
	mesh.Use(sprite ? sprite->texture.Get() : nullptr);
	if (isFilled && fillMethod == FillMethod::Radial) {
		BuildRadial(mesh, sprite ? GetDrawnRect(sprite, whole) : whole, sprite ? sprite->GetUv() : Rect());
	} else if (!sprite) {
		mesh.AddQuad(isFilled ? GetFilledRect(whole) : whole);
	} else if (mode == ImageMode::Sliced || (mode == ImageMode::Auto && sprite->IsSliced())) {
		const float* slice = sprite->slice;
		AddSliced(mesh, sprite, isFilled ? GetFilledRect(whole, {slice[0] + slice[2], slice[1] + slice[3]}) : whole);
	} else if (mode == ImageMode::Tiled) {
		AddTiled(mesh, sprite, isFilled ? GetFilledRect(whole) : whole);
	} else {
		AddCut(mesh, GetDrawnRect(sprite, whole), sprite->GetUv(), isFilled ? GetFilledRect(whole) : whole);
	}
}

// A fan around the middle, from the origin on as a clock's hand turns, with a corner of the rectangle wherever the hand passes one.
void Image::BuildRadial(Mesh& mesh, Rect rect, Rect uv) const {
	const float turn = 6.2831853f;
	Vector2 center = rect.Center();
	// Angles count from the right, against the clock.
	float start = fillOrigin == FillOrigin::Right ? 0 : fillOrigin == FillOrigin::Left ? turn / 2 : fillOrigin == FillOrigin::Bottom ? -turn / 4 : turn / 4;
	float sweep = turn * fillAmount;
	std::vector<float> angles = {0, sweep};
	for (Vector2 corner : {Vector2(1, 1), Vector2(-1, 1), Vector2(-1, -1), Vector2(1, -1)}) {
		float passed = std::fmod(start - std::atan2(corner.y * rect.height, corner.x * rect.width) + 2 * turn, turn);
		if (passed > 0 && passed < sweep) {
			angles.push_back(passed);
		}
	}
	std::sort(angles.begin(), angles.end());

	auto add = [&](Vector2 point) {
		Vector2 part((point.x - rect.x) / rect.width, (point.y - rect.y) / rect.height);
		return mesh.AddVertex(point, {}, {uv.x + part.x * uv.width, uv.y + (1 - part.y) * uv.height});
	};
	int middle = add(center);
	int last = -1;
	for (float passed : angles) {
		float angle = start - passed;
		Vector2 way(std::cos(angle), std::sin(angle));
		float length = std::min(rect.width / 2 / std::max(std::abs(way.x), 1e-6f), rect.height / 2 / std::max(std::abs(way.y), 1e-6f));
		int next = add(center + way * length);
		if (last >= 0) {
			mesh.AddTriangle(middle, last, next);
		}
		last = next;
	}
}

void Image::AddSprites(std::set<const Sprite*>& all) const {
	all.insert(sprite);
}
