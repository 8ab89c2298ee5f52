#pragma once

#include <vector>

// A std::vector that grows when a record is read from JSON: the items of the text go after the default ones.
// A plain std::vector member takes the text's items alone.
template <class T>
class List : public std::vector<T> {
public:
	using std::vector<T>::vector;
	static constexpr bool keepsDefaults = true;
};
