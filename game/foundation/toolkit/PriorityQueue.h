#pragma once

#include "engine/core/Log.h"

#include <functional>
#include <utility>
#include <vector>

// Values in the order of their priorities, the smallest first. Quick also with many values.
//
//	PriorityQueue<int, std::string> queue;
//	queue.Push(5, "later");
//	queue.Push(1, "now");
//	queue.Pop().second;    // "now"
template <class Priority, class Value>
class PriorityQueue {
public:
	using Pair = std::pair<Priority, Value>;
	// Whether the first comes before the second.
	using Comparer = std::function<bool(const Priority&, const Priority&)>;

	PriorityQueue() : priorityComparer(std::less<Priority>()) {}
	explicit PriorityQueue(Comparer comparer) : priorityComparer(std::move(comparer)) {
		if (!priorityComparer) {
			throw Error("A PriorityQueue needs a comparer");
		}
	}

	void Push(const Priority& priority, const Value& value) {
		queue.push_back({priority, value});
		MoveUp(queue.size() - 1);
	}
	Pair Pop() {
		Pair top = Top();
		RemoveAt(0);
		return top;
	}
	const Pair& Top() const { return queue.at(0); }
	size_t Count() const { return queue.size(); }
	void Clear() { queue.clear(); }

	bool Contains(const Value& value) const { return Find(value) < queue.size(); }
	// Removes one value equal to this. False when there is none.
	bool Remove(const Value& value) {
		size_t place = Find(value);
		if (place == queue.size()) {
			return false;
		}
		RemoveAt(place);
		return true;
	}
	// Removes all values of this priority that pass the test, or all of them without a test. False when there is none.
	bool RemoveAtPriority(const Priority& priority, const std::function<bool(const Value&)>& shouldRemove = {}) {
		bool isRemoved = false;
		for (size_t place = queue.size(); place-- > 0;) {
			// A removed value's place is filled from the end, so this place must be looked at again.
			while (place < queue.size() && IsEqual(queue[place].first, priority) && (!shouldRemove || shouldRemove(queue[place].second))) {
				RemoveAt(place);
				isRemoved = true;
			}
		}
		return isRemoved;
	}

	// In no particular order.
	std::vector<Value> Values() const {
		std::vector<Value> values;
		for (const Pair& pair : queue) {
			values.push_back(pair.second);
		}
		return values;
	}
	auto begin() const { return queue.begin(); }
	auto end() const { return queue.end(); }

private:
	bool IsEqual(const Priority& one, const Priority& other) const { return !priorityComparer(one, other) && !priorityComparer(other, one); }

	size_t Find(const Value& value) const {
		size_t place = 0;
		while (place < queue.size() && !(queue[place].second == value)) {
			place++;
		}
		return place;
	}

	void RemoveAt(size_t place) {
		std::swap(queue[place], queue.back());
		queue.pop_back();
		if (place < queue.size() && !MoveUp(place)) {
			MoveDown(place);
		}
	}

	// Moves a value up in the heap, also above a parent of the same priority. False when it stays.
	bool MoveUp(size_t place) {
		size_t start = place;
		while (place > 0 && !priorityComparer(queue[(place - 1) / 2].first, queue[place].first)) {
			std::swap(queue[place], queue[(place - 1) / 2]);
			place = (place - 1) / 2;
		}
		return place != start;
	}

	void MoveDown(size_t place) {
		while (2 * place + 1 < queue.size()) {
			size_t child = 2 * place + 1;
			if (child + 1 < queue.size() && !priorityComparer(queue[child].first, queue[child + 1].first)) {
				child++;
			}
			if (priorityComparer(queue[place].first, queue[child].first)) {
				return;
			}
			std::swap(queue[place], queue[child]);
			place = child;
		}
	}

	Comparer priorityComparer;
	std::vector<Pair> queue; // a heap: the children of place i are 2i+1 and 2i+2
};
