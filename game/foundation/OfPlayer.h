#pragma once

#include <type_traits>
#include <utility>

// The part of an OfPlayer that doesn't depend on the type.
class AnyOfPlayer {
public:
	// Somebody else plays from now on, or with other progress. Before the events that tell so: their listeners fetch things anew.
	static void ResetAll() {
		for (AnyOfPlayer* value = last; value; value = value->previous) {
			value->BeginAnew();
		}
	}

protected:
	AnyOfPlayer() : previous(std::exchange(last, this)) {}
	AnyOfPlayer(const AnyOfPlayer&) {} // a copy is just a value
	AnyOfPlayer& operator=(const AnyOfPlayer&) = delete;
	~AnyOfPlayer() {
		for (AnyOfPlayer** place = &last; *place; place = &(*place)->previous) {
			if (*place == this) {
				*place = previous;
				return;
			}
		}
	}
	virtual void BeginAnew() = 0;

private:
	AnyOfPlayer* previous = nullptr;
	static inline AnyOfPlayer* last = nullptr;
};

// A number, a bool or an enum, which can't be derived from.
template <class T>
struct SimpleOfPlayer {
	T value;

	SimpleOfPlayer(T value) : value(value) {}
	operator T&() { return value; }
	operator const T&() const { return value; }
	T& operator=(T other) { return value = other; }
	T& operator+=(T other) { return value += other; }
	T& operator-=(T other) { return value -= other; }
};

// A static variable with what the game remembers of a player only while it runs. It reads like a plain one, and goes back to its
// beginning at a logout and when other progress comes:
//
//	static inline OfPlayer<int> countWinLevel;
//	static inline OfPlayer<int> idResPlaying{1}; // begins with 1
//	static inline OfPlayer<std::vector<int>> listBoughtEventIds;
//
// What belongs to the device, to the program's run or to an open screen stays plain.
template <class T>
class OfPlayer final : public std::conditional_t<std::is_class_v<T>, T, SimpleOfPlayer<T>>, private AnyOfPlayer {
	using Value = std::conditional_t<std::is_class_v<T>, T, SimpleOfPlayer<T>>;

public:
	OfPlayer() : OfPlayer(T()) {}
	explicit OfPlayer(T beginning) : Value(beginning), beginning(std::move(beginning)) {}
	using Value::operator=;
	OfPlayer(const OfPlayer&) = default;
	OfPlayer& operator=(OfPlayer& other) { // not const, or `= {}` could mean this one, too
		Value::operator=(static_cast<const Value&>(other));
		return *this;
	}

private:
	void BeginAnew() override { Value::operator=(beginning); }

	const T beginning;
};
