#pragma once

#include "engine/core/Log.h"
#include "engine/core/OfRun.h"
#include "engine/core/ValueType.h"

#include <initializer_list>
#include <optional>
#include <utility>

// JSON for the whole game. Most code needs only records:
//
//	struct Dish { int id = 0; std::string name; List<int> prices; RECORD(id, name, prices) };
//	std::optional<Dish> dish = Json::Read<Dish>(text);
//	std::string text = ToJson(*dish);
//
// Reading: names match without regard to case, unknown ones are ignored, and what is missing keeps the constructor's
// default. Default records are filled member by member, a List grows behind its default items, every other vector or map
// is replaced. A null empties texts, lists, maps and pointers and changes nothing else. "2" and 2.0 do for a whole number,
// 0 and 1 for a bool.
// Writing: compact, in the order of declaration, an empty pointer or optional as null, enumerations as numbers, dates in
// the ISO 8601 form.

// A text that is no JSON, or holds something else than the record expects. The message tells file, line and member.
class JsonError : public Error {
public:
	JsonError(const std::string& message, int line, int column);
	const int line;
	const int column; // 0 when only the line is known
};

enum class JsonLayout { Compact, Indented };

// One value of a JSON text: null, bool, whole number, number, text, list or object. Reading something that isn't there
// gives null or the default, never an error: json["levels"][2]["name"].Text("?").
class Json {
public:
	enum class Kind : uint8_t { Null, Bool, Int, Number, Text, List, Object };
	struct Member;

	Json() = default;
	Json(std::nullptr_t) {}
	template <class T>
		requires(std::is_integral_v<T> || std::is_enum_v<T>)
	Json(T value) : kind(std::is_same_v<T, bool> ? Kind::Bool : Kind::Int), integer(static_cast<int64_t>(value)) {}
	Json(double value) : kind(Kind::Number), number(value) {}
	Json(float value); // Holds 0.1f as 0.1.
	Json(std::string value);
	Json(std::string_view value) : Json(std::string(value)) {}
	Json(const char* value) : Json(std::string(value)) {}
	template <class T>
	Json(const SimpleOfRun<T>& variable) : Json(variable.value) {} // so that an OfRun reads like its value
	static Json List(std::initializer_list<Json> items = {});
	// Json::Object({{"id", 4}, {"name", "Anna"}})
	static Json Object(std::initializer_list<Member> members = {});

	Json(const Json& other);
	Json(Json&& other) noexcept { Swap(other); }
	Json& operator=(Json other) noexcept {
		Swap(other);
		return *this;
	}
	~Json() {
		if (kind >= Kind::Text) {
			Free();
		}
	}

	// The value of a JSON text; null for an empty one. The source, a file's name, is only for the message of a JsonError.
	static Json Parse(std::string_view text, const std::string& source = {});
	// A record, list, map or any other value that a record can hold. Nothing when the text is empty or null.
	template <class T>
	static std::optional<T> Read(std::string_view text, const std::string& source = {});
	// The engine's second reader, for plain records: an object at the top, names exactly as they are declared, and no list
	// keeps its default items.
	template <class T>
	static std::optional<T> ReadPlain(std::string_view text, const std::string& source = {});

	Kind GetKind() const { return kind; }
	bool IsNull() const { return kind == Kind::Null; }
	bool IsText() const { return kind == Kind::Text; }
	bool IsNumber() const { return kind == Kind::Int || kind == Kind::Number; }
	bool IsList() const { return kind == Kind::List; }
	bool IsObject() const { return kind == Kind::Object; }

	// Puts the value into the variable; false when it is of another kind or too large. Numbers and bools may be written as
	// texts and the other way round.
	bool Get(bool& value) const;
	bool Get(int64_t& value) const;
	bool Get(double& value) const;
	bool Get(std::string& value) const;
	// The same value, or the default when there is none.
	bool Bool(bool missing = false) const;
	int Int(int missing = 0) const;
	int64_t Long(int64_t missing = 0) const;
	float Float(float missing = 0) const;
	double Double(double missing = 0) const;
	std::string Text(std::string_view missing = {}) const;

	// Items of a list, members of an object in their order. Empty for everything else.
	const std::vector<Json>& Items() const&;
	const std::vector<Member>& Members() const&;
	size_t Size() const;
	const Json& operator[](size_t index) const&;
	const Json& operator[](std::string_view name) const&;
	// The same without regard to case.
	const Json& AnyCase(std::string_view name) const&;
	// The parts of a temporary value come out as values of their own, so that they outlive it, as in
	// for (auto& item : Json::Parse(text).Items()).
	std::vector<Json> Items() &&;
	std::vector<Member> Members() &&;
	Json operator[](size_t index) && { return Take(std::as_const(*this)[index]); }
	Json operator[](std::string_view name) && { return Take(std::as_const(*this)[name]); }
	Json AnyCase(std::string_view name) && { return Take(std::as_const(*this).AnyCase(name)); }
	bool Has(std::string_view name) const;

	// Building. A null becomes an object or a list by itself; anything else that is none raises an Error.
	void Set(std::string_view name, Json value);
	void Add(Json item);
	// The member of that name, for changing it. A new one is made when there is none.
	Json& Edit(std::string_view name);
	void Remove(std::string_view name);

	std::string ToText(JsonLayout layout = JsonLayout::Compact) const;
	// The line of the text it was read from; 0 when it was made by hand.
	int Line() const { return line; }
	// How a message shows it: the start of its text.
	std::string Describe() const;

private:
	friend class JsonParser;
	friend class JsonWriter;
	void Swap(Json& other) noexcept {
		std::swap(kind, other.kind);
		std::swap(line, other.line);
		std::swap(integer, other.integer);
	}
	void Free();
	static Json Take(const Json& part);

	Kind kind = Kind::Null;
	int line = 0;
	union {
		int64_t integer = 0;
		double number;
		std::string* text;
		std::vector<Json>* items;
		std::vector<Member>* members;
	};
};

struct Json::Member {
	std::string name;
	Json value;
};

// These three do the work for the templates below, for every type.
void FillFromJson(const ValueType& type, void* value, const Json& json);
// False when the text is empty or null: the value stays as it is.
bool FillFromText(const ValueType& type, void* value, std::string_view text, const std::string& source, bool isPlain = false);
std::string WriteJson(const ValueType& type, const void* value, JsonLayout layout);

// Fills a value that has its defaults. After an error it may be half filled.
template <class T>
void FromJson(T& value, const Json& json) {
	FillFromJson(TypeOf<T>(), &value, json);
}

template <class T>
std::string ToJson(const T& value, JsonLayout layout = JsonLayout::Compact) {
	return WriteJson(TypeOf<T>(), &value, layout);
}

template <class T>
std::optional<T> Json::Read(std::string_view text, const std::string& source) {
	std::optional<T> value(std::in_place);
	if (!FillFromText(TypeOf<T>(), &*value, text, source)) {
		value.reset();
	}
	return value;
}

template <class T>
std::optional<T> Json::ReadPlain(std::string_view text, const std::string& source) {
	std::optional<T> value(std::in_place);
	if (!FillFromText(TypeOf<T>(), &*value, text, source, true)) {
		value.reset();
	}
	return value;
}
