#pragma once

#include <cstddef>
#include <vector>

// Keeps only the last few values that were pushed, the oldest first.
template <class T>
class LimitedStack {
public:
	explicit LimitedStack(size_t capacity) : capacity(capacity) {}

	void Push(T value) {
		if (items.size() == capacity) {
			items.erase(items.begin());
		}
		items.push_back(std::move(value));
	}
	const std::vector<T>& GetAll() const { return items; }

private:
	size_t capacity;
	std::vector<T> items;

	// --- nothing calls these yet ---
public:
	size_t Count() const { return items.size(); }
};
