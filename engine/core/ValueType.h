#pragma once

#include "engine/core/Members.h"

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

class AnyRef;
class DateTime;
class Json;
class Object;
template <class T>
class Ref;

// What the engine knows of the type of a value, so that code which is no template can fill, write and show it: the
// JSON reader and writer, the template loader, Describe. TypeOf<T>() gives the one description of a type. It knows bools,
// numbers, enumerations, texts, DateTime, Json, records (types with RECORD or COMPONENT), std::vector and List, every kind
// of map from text or whole numbers, std::optional, std::shared_ptr, std::unique_ptr and Ref.
struct ValueType {
	enum class Kind : uint8_t { Bool, Int, Float, Text, Date, Json, Record, List, Map, Holder, Reference };
	struct Member {
		std::string_view name;
		size_t offset;
		const ValueType* type;
	};
	using VisitEntry = void (*)(void* context, std::string_view key, const void* value);

	Kind kind;
	// Int (enumerations too) and Float: how many bytes it has.
	uint8_t size = 0;
	bool isSigned = false;
	// Int: the names of an enumeration's values, from 0 up, when ENUM_NAMES gives it some.
	std::span<const std::string_view> (*names)() = nullptr;
	// List: reading adds items to those that the list already has, instead of replacing them.
	bool keepsDefaults = false;

	// List, Map and Holder: the type of what is inside.
	const ValueType& (*item)() = nullptr;
	// List and Holder (an optional value or an owning pointer, which has one item or none).
	size_t (*count)(const void* value) = nullptr;
	void* (*at)(void* value, size_t index) = nullptr;
	// List, Holder, Map. A map can only be emptied.
	void (*resize)(void* value, size_t count) = nullptr;
	// Map: the value of a key, made when absent; null when the text is no such key.
	void* (*add)(void* map, std::string_view key) = nullptr;
	void (*visit)(const void* map, void* context, VisitEntry visitEntry) = nullptr;

	// Reference: the class that it refers to. Refer makes it refer to the object (or to nothing, when null) and is false
	// when the object is of another class.
	const std::type_info* (*target)() = nullptr;
	bool (*refer)(void* reference, Object* object) = nullptr;

	// Record: use Members.
	void (*list)(std::vector<Member>& members) = nullptr;
	mutable const std::vector<Member>* members = nullptr;

	// The members of a record in the order of their declaration, those of its base first. A member called "new_" has
	// the name "new", since C++ keeps some words for itself.
	const std::vector<Member>& Members() const;
	// The member of that name, or one whose name differs only in case unless it must be exact. Null when there is none. The
	// search starts at hint, the index where the member is likely to be.
	const Member* FindMember(std::string_view name, bool mustBeExact = false, size_t hint = 0) const;
};

template <class T>
const ValueType& TypeOf();

// One line for the log: {id: 4, name: "Anna", levels: [1, 2]}.
std::string DescribeValue(const ValueType& type, const void* value);
template <class T>
std::string Describe(const T& value) {
	return DescribeValue(TypeOf<T>(), &value);
}

// From here on: how the descriptions are made.
namespace Types {
	std::string KeyText(int64_t key);
	inline const std::string& KeyText(const std::string& key) { return key; }
	bool ReadKey(std::string_view text, int64_t& key);
	// Whether two names are the same but for the case of their letters.
	bool IsSameName(std::string_view a, std::string_view b);

	// Lists the members of a record. One class serves all records, since code for each of a thousand would make the game larger.
	struct Lister {
		std::vector<ValueType::Member>& members;
		const void* record;

		template <class T>
		void operator()(const char* name, const T& member) const { Add(name, &member, TypeOf<T>()); }
		void Add(const char* name, const void* member, const ValueType& type) const;
	};

	template <class T>
	constexpr ValueType Plain(ValueType::Kind kind) {
		return {.kind = kind, .size = sizeof(T), .isSigned = std::is_signed_v<T>};
	}

	template <class T>
	struct OfRecord {
		static void List(std::vector<ValueType::Member>& members) {
			// No T is made here: only the distances of its members are needed.
			alignas(T) char place[sizeof(T)] = {};
			T::Members(reinterpret_cast<T&>(place), Lister{members, place});
		}
	};

	template <class T>
	struct OfList {
		static size_t Count(const void* list) { return static_cast<const T*>(list)->size(); }
		static void* At(void* list, size_t index) { return &(*static_cast<T*>(list))[index]; }
		static void Resize(void* list, size_t count) { static_cast<T*>(list)->resize(count); }
	};

	// std::optional, std::shared_ptr and std::unique_ptr.
	template <class T, class Item>
	struct OfHolder {
		static size_t Count(const void* holder) { return *static_cast<const T*>(holder) ? 1 : 0; }
		static void* At(void* holder, size_t) { return &**static_cast<T*>(holder); }
		static void Resize(void* holder, size_t count) {
			T& value = *static_cast<T*>(holder);
			if (count == 0) {
				value.reset();
			} else if (!value) {
				if constexpr (requires { value.emplace(); }) {
					value.emplace();
				} else {
					value = T(new Item());
				}
			}
		}
	};

	template <class T>
	struct OfMap {
		using Key = typename T::key_type;
		static void Resize(void* map, size_t) { static_cast<T*>(map)->clear(); }
		static void* Add(void* map, std::string_view text) {
			if constexpr (std::is_same_v<Key, std::string>) {
				return &(*static_cast<T*>(map))[std::string(text)];
			} else {
				int64_t key;
				if (!ReadKey(text, key) || static_cast<int64_t>(static_cast<Key>(key)) != key) {
					return nullptr;
				}
				return &(*static_cast<T*>(map))[static_cast<Key>(key)];
			}
		}
		static void Visit(const void* map, void* context, ValueType::VisitEntry visitEntry) {
			for (const auto& [key, value] : *static_cast<const T*>(map)) {
				if constexpr (std::is_same_v<Key, std::string>) {
					visitEntry(context, key, &value);
				} else {
					visitEntry(context, KeyText(static_cast<int64_t>(key)), &value);
				}
			}
		}
	};

	template <class T>
	struct OfReference;
	template <class T>
	struct OfReference<Ref<T>> {
		static const std::type_info* Target() { return &typeid(T); }
		static bool Refer(void* reference, Object* object) {
			T* target = dynamic_cast<T*>(object);
			*static_cast<Ref<T>*>(reference) = target;
			return target || !object;
		}
	};

	template <class T>
	constexpr ValueType Make() {
		using Kind = ValueType::Kind;
		if constexpr (std::is_same_v<T, bool>) {
			return {.kind = Kind::Bool};
		} else if constexpr (std::is_integral_v<T>) {
			return Plain<T>(Kind::Int);
		} else if constexpr (std::is_enum_v<T>) {
			ValueType type = Plain<std::underlying_type_t<T>>(Kind::Int);
			if constexpr (requires(T value) { NamesOf(value); }) {
				type.names = [] { return NamesOf(T()); };
			}
			return type;
		} else if constexpr (std::is_floating_point_v<T>) {
			return Plain<T>(Kind::Float);
		} else if constexpr (std::is_same_v<T, std::string>) {
			return {.kind = Kind::Text};
		} else if constexpr (std::is_same_v<T, DateTime>) {
			return {.kind = Kind::Date};
		} else if constexpr (std::is_same_v<T, Json>) {
			return {.kind = Kind::Json};
		} else if constexpr (HasMembers<T>) {
			return {.kind = Kind::Record, .list = OfRecord<T>::List};
		} else if constexpr (std::is_base_of_v<AnyRef, T>) {
			return {.kind = Kind::Reference, .target = OfReference<T>::Target, .refer = OfReference<T>::Refer};
		} else if constexpr (requires { typename T::mapped_type; }) {
			using Of = OfMap<T>;
			return {.kind = Kind::Map, .item = TypeOf<typename T::mapped_type>, .resize = Of::Resize, .add = Of::Add, .visit = Of::Visit};
		} else if constexpr (requires(T value) { value.reset(); *value; }) {
			using Item = std::remove_reference_t<decltype(*std::declval<T&>())>;
			using Of = OfHolder<T, Item>;
			return {.kind = Kind::Holder, .item = TypeOf<Item>, .count = Of::Count, .at = Of::At, .resize = Of::Resize};
		} else if constexpr (requires(T value) { value.resize(0); }) {
			using Item = typename T::value_type;
			static_assert(!std::is_same_v<Item, bool>, "a std::vector<bool> has no items with an address: use std::vector<int>");
			using Of = OfList<T>;
			constexpr bool keepsDefaults = requires { T::keepsDefaults; };
			return {.kind = Kind::List, .keepsDefaults = keepsDefaults, .item = TypeOf<Item>, .count = Of::Count, .at = Of::At, .resize = Of::Resize};
		} else {
			static_assert(sizeof(T) == 0, "this type can't be a member of a record: give it RECORD, or include its header");
		}
	}

	template <class T>
	constinit inline const ValueType type = Make<T>();
}

template <class T>
const ValueType& TypeOf() {
	return Types::type<T>;
}
