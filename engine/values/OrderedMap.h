#pragma once

#include <cstddef>
#include <initializer_list>
#include <unordered_map>
#include <utility>
#include <vector>

// A map that keeps its entries in the order in which their keys came. Iterate over it as over a std::map.
// Values move in memory when the map changes, so don't keep pointers or references to them.
template <class Key, class Value>
class OrderedMap {
public:
	using key_type = Key;
	using mapped_type = Value;
	using value_type = std::pair<Key, Value>;
	using iterator = typename std::vector<value_type>::iterator;
	using const_iterator = typename std::vector<value_type>::const_iterator;

	OrderedMap() = default;
	OrderedMap(std::initializer_list<value_type> entries) {
		for (const value_type& entry : entries) {
			(*this)[entry.first] = entry.second;
		}
	}

	iterator begin() { return entries.begin(); }
	iterator end() { return entries.end(); }
	const_iterator begin() const { return entries.begin(); }
	const_iterator end() const { return entries.end(); }
	size_t size() const { return entries.size(); }
	bool empty() const { return entries.empty(); }

	iterator find(const Key& key) {
		auto place = places.find(key);
		return place == places.end() ? entries.end() : entries.begin() + place->second;
	}
	const_iterator find(const Key& key) const { return const_cast<OrderedMap*>(this)->find(key); }
	bool contains(const Key& key) const { return places.contains(key); }

	// The value of this key; a new key goes to the end with a default value.
	Value& operator[](const Key& key) {
		auto [place, isNew] = places.try_emplace(key, entries.size());
		if (isNew) {
			entries.emplace_back(key, Value());
		}
		return entries[place->second].second;
	}
	const Value& at(const Key& key) const { return entries[places.at(key)].second; }

	// Slow in a large map: all later entries move up.
	size_t erase(const Key& key) {
		auto place = places.find(key);
		if (place == places.end()) {
			return 0;
		}
		size_t index = place->second;
		places.erase(place);
		entries.erase(entries.begin() + index);
		for (size_t i = index; i < entries.size(); i++) {
			places[entries[i].first] = i;
		}
		return 1;
	}
	void clear() {
		entries.clear();
		places.clear();
	}

private:
	std::vector<value_type> entries;
	std::unordered_map<Key, size_t> places;
};
