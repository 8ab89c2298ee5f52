#include "game/tutorials/FocusRing.h"

#include "engine/core/Node.h"

#include <cmath>
#include <numbers>

REGISTER(FocusRing)

namespace {
	constexpr int CORNERS = 96;
	constexpr float CORNER_RADIUS = 24; // of rectangles, as HoleMask has them
	constexpr float SOFTNESS = 1.5f;

	struct Point {
		Vector2 place;
		Vector2 outward;
	};

	Point GetPoint(Vector2 half, bool isRect, int corner) {
		float angle = float(corner) / CORNERS * 2 * std::numbers::pi_v<float>;
		Vector2 way(std::cos(angle), std::sin(angle));
		if (isRect) {
			float radius = std::min({CORNER_RADIUS, half.x, half.y});
			return {{way.x * radius + std::copysign(half.x - radius, way.x), way.y * radius + std::copysign(half.y - radius, way.y)}, way};
		}
		Vector2 outward(way.x * half.y, way.y * half.x);
		return {{way.x * half.x, way.y * half.y}, outward / std::max(outward.Length(), 0.01f)};
	}

	// Four lines of corners: unseen, full, full, unseen.
	void AddBand(Mesh& mesh, Vector2 half, bool isRect, float width, Color color, float softness) {
		Color unseen = color.WithAlpha(0);
		int first = int(mesh.vertices.size()) - mesh.pieces.back().firstVertex;
		for (int i = 0; i <= CORNERS; i++) {
			Point point = GetPoint(half, isRect, i);
			for (auto [distance, shade] : {std::pair(-width / 2 - softness, unseen), {-width / 2, color}, {width / 2, color}, {width / 2 + softness, unseen}}) {
				mesh.AddVertex(point.place + point.outward * distance, shade);
			}
		}
		for (int i = 0; i < CORNERS; i++) {
			for (int line = 0; line < 3; line++) {
				int corner = first + i * 4 + line;
				mesh.AddTriangle(corner, corner + 1, corner + 5);
				mesh.AddTriangle(corner, corner + 5, corner + 4);
			}
		}
	}
}

void FocusRing::Build(Mesh& mesh) {
	Vector2 half = node->GetSize() / 2;
	if (half.x <= 0 || half.y <= 0) {
		return;
	}
	mesh.Use(nullptr);
	AddBand(mesh, half, isRect, 0, Color(1, 0.88f, 0.54f, 0.5f), 18); // a glow
	AddBand(mesh, half, isRect, 12, Color(0.29f, 0.17f, 0.17f, 1), SOFTNESS);
	AddBand(mesh, half, isRect, 6, Color(1, 0.84f, 0.37f, 1), SOFTNESS);
}
