#pragma once

#include <vector>

namespace ArrayExtension {
	// The first item that fits, or an empty one.
	template <class Item, class Condition>
	Item ArrayFind(const std::vector<Item>& array, Condition&& condition) {
		for (const Item& item : array) {
			if (condition(item)) {
				return item;
			}
		}
		return Item();
	}
}
