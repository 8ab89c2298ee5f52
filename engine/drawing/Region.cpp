#include "engine/drawing/Region.h"

#include <algorithm>

namespace {
	Vector2 GetPlace(Vector2 corner) { return corner; }
	Vector2 GetPlace(const Vertex& corner) { return corner.position; }

	Vertex Lerp(const Vertex& from, const Vertex& to, float ratio) {
		auto mix = [&](int a, int b) { return uint8_t(a + (b - a) * ratio + 0.5f); };
		Color32 color{mix(from.color.r, to.color.r), mix(from.color.g, to.color.g), mix(from.color.b, to.color.b), mix(from.color.a, to.color.a)};
		return {::Lerp(from.position, to.position, ratio), color, ::Lerp(from.uv, to.uv, ratio)};
	}

	// The part of a shape that is at least so deep inside of an edge, or at most.
	template <class Corner, class Edge>
	std::vector<Corner> Keep(const std::vector<Corner>& shape, const Edge& edge, float limit, bool isDeeper) {
		std::vector<Corner> kept;
		for (size_t i = 0; i < shape.size(); i++) {
			const Corner& corner = shape[i];
			const Corner& next = shape[(i + 1) % shape.size()];
			float depth = edge.GetDepth(GetPlace(corner)) - limit;
			float nextDepth = edge.GetDepth(GetPlace(next)) - limit;
			if (isDeeper ? depth >= 0 : depth <= 0) {
				kept.push_back(corner);
			}
			if ((depth > 0 && nextDepth < 0) || (depth < 0 && nextDepth > 0)) {
				kept.push_back(Lerp(corner, next, depth / (depth - nextDepth)));
			}
		}
		return kept.size() < 3 ? std::vector<Corner>() : kept;
	}

	void Fade(Color32& color, float part) {
		part = std::clamp(part, 0.f, 1.f);
		color = {uint8_t(color.r * part), uint8_t(color.g * part), uint8_t(color.b * part), uint8_t(color.a * part)};
	}

	// Each edge leaves the part of the shape that lies deep inside, and a rim that fades out.
	template <class Edges>
	void AddParts(std::vector<Vertex> triangle, const Edges& edges, std::vector<Vertex>& vertices, std::vector<int>& indices) {
		std::vector<std::vector<Vertex>> shapes = {std::move(triangle)};
		for (const auto& edge : edges) {
			std::vector<std::vector<Vertex>> parts;
			for (const std::vector<Vertex>& shape : shapes) {
				std::vector<Vertex> rim = Keep(Keep(shape, edge, 0, true), edge, 1, false);
				for (Vertex& corner : rim) {
					Fade(corner.color, edge.GetDepth(corner.position));
				}
				parts.push_back(Keep(shape, edge, 1, true));
				parts.push_back(std::move(rim));
			}
			std::erase_if(parts, [](const std::vector<Vertex>& part) { return part.empty(); });
			shapes = std::move(parts);
		}
		for (const std::vector<Vertex>& shape : shapes) {
			int first = int(vertices.size());
			vertices.insert(vertices.end(), shape.begin(), shape.end());
			for (int corner = 2; corner < int(shape.size()); corner++) {
				indices.insert(indices.end(), {first, first + corner - 1, first + corner});
			}
		}
	}
}

Region::Region(const Rect& rect) : corners{rect.Min(), {rect.x + rect.width, rect.y}, rect.Max(), {rect.x, rect.y + rect.height}} {}

Region Region::Move(const Affine& place) const {
	Region moved;
	for (Vector2 corner : corners) {
		moved.corners.push_back(place.Point(corner));
	}
	return moved;
}

std::vector<Region::Edge> Region::GetEdges() const {
	float area = 0;
	for (size_t i = 0; i < corners.size(); i++) {
		Vector2 next = corners[(i + 1) % corners.size()];
		area += corners[i].x * next.y - corners[i].y * next.x;
	}
	std::vector<Edge> edges;
	for (size_t i = 0; i < corners.size(); i++) {
		Vector2 way = (corners[(i + 1) % corners.size()] - corners[i]).Normalized();
		if (way.LengthSquared() > 0) {
			edges.push_back({corners[i], area > 0 ? Vector2(-way.y, way.x) : Vector2(way.y, -way.x)});
		}
	}
	return edges;
}

Region Region::Cut(Vector2 point, Vector2 side) const {
	Region cut;
	cut.corners = Keep(corners, Edge{point, side.Normalized()}, 0, true);
	return cut;
}

Region Region::Cut(const Region& other) const {
	Region cut = other.IsEmpty() ? Region() : *this;
	for (const Edge& edge : other.GetEdges()) {
		cut.corners = Keep(cut.corners, edge, 0, true);
	}
	return cut;
}

bool Region::Contains(Vector2 point) const {
	std::vector<Edge> edges = GetEdges();
	return !IsEmpty() && std::all_of(edges.begin(), edges.end(), [&](const Edge& edge) { return edge.GetDepth(point) >= 0; });
}

void Region::Cut(std::span<const Vertex> vertices, std::span<const int> indices, std::vector<Vertex>& cutVertices, std::vector<int>& cutIndices) const {
	cutVertices.assign(vertices.begin(), vertices.end());
	cutIndices.clear();
	if (IsEmpty()) {
		return;
	}
	std::vector<Edge> edges = GetEdges();
	for (size_t i = 0; i + 2 < indices.size(); i += 3) {
		// Most triangles lie wholly inside or outside.
		bool isWhole = true;
		bool isOutside = false;
		for (const Edge& edge : edges) {
			auto [least, most] = std::minmax({edge.GetDepth(vertices[indices[i]].position), edge.GetDepth(vertices[indices[i + 1]].position),
				edge.GetDepth(vertices[indices[i + 2]].position)});
			isWhole = isWhole && least >= 1;
			isOutside = isOutside || most <= 0;
		}
		if (isWhole) {
			cutIndices.insert(cutIndices.end(), indices.begin() + i, indices.begin() + i + 3);
		} else if (!isOutside) {
			AddParts({vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]}, edges, cutVertices, cutIndices);
		}
	}
}
