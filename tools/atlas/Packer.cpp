#include "tools/atlas/Packer.h"

#include <algorithm>
#include <numeric>

using namespace AtlasTool;

std::vector<Place> Packer::Pack(const std::vector<Extent>& rectangles) {
	std::vector<size_t> order(rectangles.size());
	std::iota(order.begin(), order.end(), 0);
	std::stable_sort(order.begin(), order.end(), [&](size_t a, size_t b) {
		const Extent& first = rectangles[a];
		const Extent& second = rectangles[b];
		return first.height != second.height ? first.height > second.height : first.width > second.width;
	});

	std::vector<Place> places(rectangles.size());
	for (size_t index : order) {
		const Extent& rectangle = rectangles[index];
		Place& place = places[index];
		if (rectangle.width > limit || rectangle.height > limit) {
			place.page = int(pages.size());
			pages.push_back({rectangle, {}});
			continue;
		}
		while (place.page < int(pages.size()) && !PutOn(pages[place.page], rectangle, place)) {
			place.page++;
		}
		if (place.page == int(pages.size())) {
			pages.push_back({{}, {{0, 0, limit}}});
			PutOn(pages.back(), rectangle, place);
		}
	}
	return places;
}

std::vector<Extent> Packer::GetPages() const {
	std::vector<Extent> sizes;
	for (const Page& page : pages) {
		sizes.push_back(page.size);
	}
	return sizes;
}

bool Packer::PutOn(Page& page, Extent rectangle, Place& place) const {
	size_t best = page.edge.size();
	int bestTop = limit;
	for (size_t step = 0; step < page.edge.size(); step++) {
		int top = FindTop(page, step, rectangle.width);
		if (top < bestTop && top + rectangle.height <= limit) {
			best = step;
			bestTop = top;
		}
	}
	if (best == page.edge.size()) {
		return false;
	}
	place.x = page.edge[best].x;
	place.y = bestTop;
	page.size.width = std::max(page.size.width, place.x + rectangle.width);
	page.size.height = std::max(page.size.height, place.y + rectangle.height);
	LowerEdge(page.edge, best, {place.x, place.y + rectangle.height, rectangle.width});
	return true;
}

// How far up a rectangle can go whose left side is at the step's; the limit when it would stick out at the right.
int Packer::FindTop(const Page& page, size_t step, int width) const {
	int right = page.edge[step].x + width;
	if (right > limit) {
		return limit;
	}
	int top = 0;
	for (; step < page.edge.size() && page.edge[step].x < right; step++) {
		top = std::max(top, page.edge[step].y);
	}
	return top;
}

// Puts the new step in, and takes from the following ones what it covers.
void Packer::LowerEdge(std::vector<Step>& edge, size_t step, Step lower) {
	int right = lower.x + lower.width;
	auto next = edge.insert(edge.begin() + ptrdiff_t(step), lower) + 1;
	while (next != edge.end() && next->x + next->width <= right) {
		next = edge.erase(next);
	}
	if (next != edge.end() && next->x < right) {
		next->width -= right - next->x;
		next->x = right;
	}
}
