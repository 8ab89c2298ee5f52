#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

namespace AtlasTool {
	// A picture as it goes onto a page: premultiplied RGBA pixels, from the top down.
	struct Picture {
		double width = 0; // of the whole picture, in units
		double height = 0;
		int left = 0; // where the kept pixels lie in the whole picture
		int top = 0;
		int columns = 0; // the kept pixels
		int rows = 0;
		std::vector<uint32_t> pixels;
	};

	// Draws an SVG, PNG or JPEG file. What can't be drawn raises an error that tells the reason.
	Picture Draw(const std::filesystem::path& file, double scale);

	// Cuts off clear borders. One clear pixel stays wherever there was one, so that a turned or enlarged picture
	// keeps its soft edge.
	void Trim(Picture& picture);
}
