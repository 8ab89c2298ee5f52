#pragma once

#include <vector>

// A std::vector that keeps its default items when a record is read from JSON: the text's items are added behind them.
// In a plain std::vector they replace the default ones.
template <class T>
class List : public std::vector<T> {
public:
	using std::vector<T>::vector;
	static constexpr bool keepsDefaults = true;
};
