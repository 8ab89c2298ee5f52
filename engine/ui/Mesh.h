#pragma once

#include "engine/core/Ref.h"
#include "engine/drawing/Painter.h"

#include <vector>

class Sprite;

// The triangles of one graphic, in units around its node's pivot, y upwards. Filled by Graphic::Build.
class Mesh {
public:
	// Triangles that share a texture and are drawn in one go. Its indices count from its first vertex.
	struct Piece {
		Ref<Texture> texture; // none for plain colours
		bool isTextured;
		Blend blend;
		int firstVertex;
		int firstIndex;
	};

	void Clear();
	bool IsEmpty() const { return indices.empty(); }

	// Sets the texture of everything that is added from now on; null for plain colours. Must come first.
	void Use(Texture* texture, Blend blend = Blend::Normal);
	// Gives the vertex's number for AddTriangle. The texture point goes from 0 to 1, from the top left.
	int AddVertex(Vector2 position, Color32 color = {}, Vector2 uv = {});
	void AddTriangle(int a, int b, int c);
	// Two triangles; uv is the part of the texture that they show.
	void AddQuad(Rect rect, Color32 color = {}, Rect uv = {0, 0, 1, 1});
	// A whole sprite stretched over the rectangle.
	void AddSprite(const Sprite* sprite, Rect rect, Color32 color = {}, Blend blend = Blend::Normal);
	// A copy of everything that is there now, in one colour and moved, drawn below the rest.
	void AddCopyBelow(Color32 color, const std::vector<Vector2>& moves);

	int GetVertexCount(size_t piece) const;
	int GetIndexCount(size_t piece) const;

	std::vector<Vertex> vertices; // colours multiplied by their alpha
	std::vector<int> indices;
	std::vector<Piece> pieces;
};
