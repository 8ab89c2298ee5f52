#pragma once

#include <type_traits>
#include <utility>

// The part of an OfPlayer that doesn't depend on the type.
class AnyOfPlayer {
public:
	// Resets all of them, at a logout and when other progress comes. Must be called before the events that tell so, since their
	// listeners already fetch things for the next player.
	static void ResetAll() {
		for (AnyOfPlayer* value = last; value; value = value->previous) {
			value->BeginAnew();
		}
	}

protected:
	AnyOfPlayer() : previous(std::exchange(last, this)) {}
	AnyOfPlayer(const AnyOfPlayer&) {} // a copy isn't in the list: ResetAll leaves it as it is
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
// Variables that belong to the device, to the program's run or to an open screen stay plain.
template <class T>
class OfPlayer final : public std::conditional_t<std::is_class_v<T>, T, SimpleOfPlayer<T>>, private AnyOfPlayer {
	using Value = std::conditional_t<std::is_class_v<T>, T, SimpleOfPlayer<T>>;

public:
	OfPlayer() : OfPlayer(T()) {}
	explicit OfPlayer(T beginning) : Value(beginning), beginning(std::move(beginning)) {}
	using Value::operator=;
	OfPlayer(const OfPlayer&) = default;
	OfPlayer& operator=(OfPlayer& other) { // with a const parameter, `= {}` would be ambiguous
		Value::operator=(static_cast<const Value&>(other));
		return *this;
	}

private:
	void BeginAnew() override { Value::operator=(beginning); }

	const T beginning;
};
