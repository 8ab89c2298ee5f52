#pragma once

#include <type_traits>
#include <utility>

// How long a variable keeps what it was given: until other progress comes, or until the game closes.
enum class Span { Player, Run };

// The part of an OfRun that doesn't depend on the type.
class AnyOfRun {
public:
	// Sets all that last no longer than this back to their beginning. App::Close ends with it.
	static void ResetAll(Span ended = Span::Run) {
		for (AnyOfRun* value = last; value; value = value->previous) {
			if (value->lasts <= ended) {
				value->BeginAnew();
			}
		}
	}

protected:
	explicit AnyOfRun(Span lasts) : lasts(lasts), previous(std::exchange(last, this)) {}
	AnyOfRun(const AnyOfRun& other) : lasts(other.lasts) {} // a copy isn't in the list: ResetAll leaves it as it is
	AnyOfRun& operator=(const AnyOfRun&) = delete;
	~AnyOfRun() {
		for (AnyOfRun** place = &last; *place; place = &(*place)->previous) {
			if (*place == this) {
				*place = previous;
				return;
			}
		}
	}
	virtual void BeginAnew() = 0;

private:
	const Span lasts;
	AnyOfRun* previous = nullptr;
	static inline AnyOfRun* last = nullptr;
};

// A number, a bool, an enum or a pointer, which can't be derived from.
template <class T>
struct SimpleOfRun {
	T value;

	SimpleOfRun(T value) : value(value) {}
	operator T&() { return value; }
	operator const T&() const { return value; }
	T operator->() const requires std::is_pointer_v<T> { return value; }
	T& operator=(T other) { return value = other; }
	T& operator+=(T other) { return value += other; }
	T& operator-=(T other) { return value -= other; }
};

// A static variable that goes back to its beginning when the game closes: the next one in this process, such as the next test's,
// finds nothing of the last one. It reads like a plain one:
//
//	static inline OfRun<bool> isTold;
//	static inline OfRun<int> idResPlaying{1}; // begins with 1
//	static inline OfRun<std::vector<int>> listShownIds;
//
// What belongs to a player and not to the device goes already at a logout: that is an OfPlayer. Plain ones are for what stays with the
// program: what start-up connects, and what was made known with REGISTER.
template <class T, Span span = Span::Run>
class OfRun final : public std::conditional_t<std::is_class_v<T>, T, SimpleOfRun<T>>, private AnyOfRun {
	using Value = std::conditional_t<std::is_class_v<T>, T, SimpleOfRun<T>>;

public:
	OfRun() : OfRun(T()) {}
	explicit OfRun(T beginning) : Value(beginning), AnyOfRun(span), beginning(std::move(beginning)) {}
	using Value::operator=;
	OfRun(const OfRun&) = default;
	OfRun& operator=(OfRun& other) { // with a const parameter, `= {}` would be ambiguous
		Value::operator=(static_cast<const Value&>(other));
		return *this;
	}

private:
	void BeginAnew() override { Value::operator=(beginning); }

	const T beginning;
};
