/*
 * Checks that a turned region cuts triangles to the right area, keeps their texture coordinates in
 * place and leaves nothing where regions don't meet.
 */
#include "engine/drawing/Region.h"

#include <gtest/gtest.h>

TEST(RegionTest, CutsTriangles) {
	// A square that stands on a corner, and a rectangle whose right half lies in its middle.
	Region region = Region(Rect{-10, -10, 20, 20}).Move(Affine::Make({100, 100}, 45, {1, 1}));
	EXPECT_TRUE(region.Contains({113, 100}));
	// Inside the unturned square, but 9 + 9 is beyond the half diagonal of 14.142.
	EXPECT_FALSE(region.Contains({109, 109}));
	const Vertex vertices[] = {{{60, 96}, {255, 255, 255, 255}, {0, 0}}, {{100, 96}, {255, 255, 255, 255}, {1, 0}}, {{100, 104}, {255, 255, 255, 255}, {1, 1}}, {{60, 104}, {255, 255, 255, 255}, {0, 1}}};
	const int indices[] = {0, 1, 2, 0, 2, 3};
	std::vector<Vertex> cutVertices;
	std::vector<int> cutIndices;
	region.Cut(vertices, indices, cutVertices, cutIndices);
	float area = 0;
	for (size_t i = 0; i < cutIndices.size(); i += 3) {
		const Vertex& a = cutVertices[cutIndices[i]];
		Vector2 b = cutVertices[cutIndices[i + 1]].position - a.position;
		Vector2 c = cutVertices[cutIndices[i + 2]].position - a.position;
		area += std::abs(b.x * c.y - b.y * c.x) / 2;
		EXPECT_NEAR(a.uv.x, (a.position.x - 60) / 40, 1e-4f);
	}
	// Left of the middle the band is 14.142 long and 8 high; the tip lacks two triangles of 4 x 4
	// / 2.
	EXPECT_NEAR(area, 14.142f * 8 - 16, 0.1f);

	region.Cut(Region(Rect{0, 0, 50, 50})).Cut(vertices, indices, cutVertices, cutIndices);
	EXPECT_TRUE(cutIndices.empty());
}
