#include "engine/ui/Mesh.h"

#include "engine/drawing/Sprite.h"

namespace {
	Color32 Premultiply(Color32 color) {
		auto part = [&](int value) { return uint8_t((value * color.a + 127) / 255); };
		return {part(color.r), part(color.g), part(color.b), color.a};
	}
}

void Mesh::Clear() {
	vertices.clear();
	indices.clear();
	pieces.clear();
}

void Mesh::Use(Texture* texture, Blend blend) {
	if (!pieces.empty()) {
		const Piece& last = pieces.back();
		if (last.texture == texture && last.isTextured == (texture != nullptr) && last.blend == blend) {
			return;
		}
	}
	pieces.push_back({texture, texture != nullptr, blend, int(vertices.size()), int(indices.size())});
}

int Mesh::AddVertex(Vector2 position, Color32 color, Vector2 uv) {
	vertices.push_back({position, Premultiply(color), uv});
	return int(vertices.size()) - 1 - pieces.back().firstVertex;
}

void Mesh::AddTriangle(int a, int b, int c) {
	indices.insert(indices.end(), {a, b, c});
}

void Mesh::AddQuad(Rect rect, Color32 color, Rect uv) {
	int first = AddVertex(rect.Min(), color, {uv.x, uv.y + uv.height});
	AddVertex({rect.x, rect.y + rect.height}, color, {uv.x, uv.y});
	AddVertex(rect.Max(), color, {uv.x + uv.width, uv.y});
	AddVertex({rect.x + rect.width, rect.y}, color, {uv.x + uv.width, uv.y + uv.height});
	AddTriangle(first, first + 1, first + 2);
	AddTriangle(first, first + 2, first + 3);
}

void Mesh::AddSprite(const Sprite* sprite, Rect rect, Color32 color, Blend blend) {
	Use(sprite->texture, blend);
	Vector2 scale(rect.width / sprite->size.x, rect.height / sprite->size.y);
	const Rect& drawn = sprite->drawn;
	AddQuad({rect.x + drawn.x * scale.x, rect.y + drawn.y * scale.y, drawn.width * scale.x, drawn.height * scale.y}, color, sprite->GetUv());
}

void Mesh::AddCopyBelow(Color32 color, const std::vector<Vector2>& moves) {
	Mesh whole;
	for (Vector2 move : moves) {
		for (size_t piece = 0; piece < pieces.size(); piece++) {
			whole.pieces.push_back(pieces[piece]);
			whole.pieces.back().firstVertex = int(whole.vertices.size());
			whole.pieces.back().firstIndex = int(whole.indices.size());
			for (int i = 0; i < GetVertexCount(piece); i++) {
				Vertex vertex = vertices[pieces[piece].firstVertex + i];
				vertex.position += move;
				vertex.color = Premultiply({color.r, color.g, color.b, uint8_t(color.a * vertex.color.a / 255)});
				whole.vertices.push_back(vertex);
			}
			auto start = indices.begin() + pieces[piece].firstIndex;
			whole.indices.insert(whole.indices.end(), start, start + GetIndexCount(piece));
		}
	}
	for (Piece piece : pieces) {
		piece.firstVertex += int(whole.vertices.size());
		piece.firstIndex += int(whole.indices.size());
		whole.pieces.push_back(piece);
	}
	whole.vertices.insert(whole.vertices.end(), vertices.begin(), vertices.end());
	whole.indices.insert(whole.indices.end(), indices.begin(), indices.end());
	*this = std::move(whole);
}

int Mesh::GetVertexCount(size_t piece) const {
	return (piece + 1 < pieces.size() ? pieces[piece + 1].firstVertex : int(vertices.size())) - pieces[piece].firstVertex;
}

int Mesh::GetIndexCount(size_t piece) const {
	return (piece + 1 < pieces.size() ? pieces[piece + 1].firstIndex : int(indices.size())) - pieces[piece].firstIndex;
}
