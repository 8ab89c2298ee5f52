#pragma once

#include <cstddef>
#include <vector>

namespace AtlasTool {
	struct Extent {
		int width = 0;
		int height = 0;
	};

	struct Place {
		int page = 0;
		int x = 0;
		int y = 0;
	};

	// Lays rectangles side by side on pages: the highest first, each as far up as there is room. A page grows with
	// what lies on it, up to the limit; a rectangle that is larger than the limit gets a page of its own.
	class Packer {
	public:
		explicit Packer(int limit) : limit(limit) {}

		// The place of each rectangle, in their order.
		std::vector<Place> Pack(const std::vector<Extent>& rectangles);
		// What the pages have grown to.
		std::vector<Extent> GetPages() const;

	private:
		// The lower edge of what lies on a page, as steps from left to right.
		struct Step {
			int x = 0;
			int y = 0;
			int width = 0;
		};
		struct Page {
			Extent size;
			std::vector<Step> edge;
		};

		bool PutOn(Page& page, Extent rectangle, Place& place) const;
		int FindTop(const Page& page, size_t step, int width) const;
		static void LowerEdge(std::vector<Step>& edge, size_t step, Step lower);

		int limit;
		std::vector<Page> pages;
	};
}
