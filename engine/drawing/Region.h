#pragma once

#include "engine/drawing/Painter.h"
#include "engine/values/Affine.h"

#include <span>
#include <vector>

// An area with straight edges and without dents, to cut drawings to. Turned masks and bent pages use it; for upright
// rectangles the painter's clip is quicker.
class Region {
public:
	Region() = default;
	explicit Region(const Rect& rect);

	bool IsEmpty() const { return corners.size() < 3; }
	const std::vector<Vector2>& GetCorners() const { return corners; }
	Region Move(const Affine& place) const;
	// The part that lies on this side of a line through the point.
	Region Cut(Vector2 point, Vector2 side) const;
	Region Cut(const Region& other) const;
	bool Contains(Vector2 point) const;

	// The triangles as far as they lie in the region, in pixels. At its edges they fade out within one pixel.
	void Cut(std::span<const Vertex> vertices, std::span<const int> indices, std::vector<Vertex>& cutVertices, std::vector<int>& cutIndices) const;

private:
	struct Edge {
		Vector2 point;
		Vector2 side; // to the inside, of length 1
		float GetDepth(Vector2 place) const { return (place.x - point.x) * side.x + (place.y - point.y) * side.y; }
	};
	std::vector<Edge> GetEdges() const;

	std::vector<Vector2> corners;
};
