#include "engine/storage/Json.h"

#include <charconv>
#include <limits>

namespace {
	constinit Json null; // as a constant it would need {}, which GCC 14 refuses
	constinit const std::vector<Json> noItems;
	constinit const std::vector<Json::Member> noMembers;

	template <class Number>
	bool ReadNumber(const std::string& text, Number& value) {
		const char* end = text.data() + text.size();
		auto [stop, error] = std::from_chars(text.data(), end, value);
		return error == std::errc() && stop == end;
	}

	// Whole numbers may come as 2.0 or 1e3.
	bool ReadWhole(double number, int64_t& value) {
		if (!(number >= -0x1p63 && number < 0x1p63) || number != static_cast<double>(static_cast<int64_t>(number))) {
			return false;
		}
		value = static_cast<int64_t>(number);
		return true;
	}

	const Json* Find(const std::vector<Json::Member>& members, std::string_view name) {
		// From the end: the last of several members with one name counts.
		for (size_t i = members.size(); i-- > 0;) {
			if (members[i].name == name) {
				return &members[i].value;
			}
		}
		return nullptr;
	}
}

Json::Json(std::string value) : kind(Kind::Text), text(new std::string(std::move(value))) {}

Json Json::List(std::initializer_list<Json> items) {
	Json list;
	list.items = new std::vector<Json>(items);
	list.kind = Kind::List;
	return list;
}

Json Json::Object(std::initializer_list<Member> members) {
	Json object;
	object.members = new std::vector<Member>(members);
	object.kind = Kind::Object;
	return object;
}

Json::Json(const Json& other) : kind(other.kind), line(other.line), integer(other.integer) {
	switch (kind) {
		case Kind::Text: text = new std::string(*other.text); break;
		case Kind::List: items = new std::vector<Json>(*other.items); break;
		case Kind::Object: members = new std::vector<Member>(*other.members); break;
		default: break;
	}
}

void Json::Free() {
	switch (kind) {
		case Kind::Text: delete text; break;
		case Kind::List: delete items; break;
		case Kind::Object: delete members; break;
		default: break;
	}
}

bool Json::Get(bool& value) const {
	double number;
	if (kind == Kind::Bool) {
		value = integer != 0;
	} else if (kind == Kind::Text && (*text == "true" || *text == "True")) {
		value = true;
	} else if (kind == Kind::Text && (*text == "false" || *text == "False")) {
		value = false;
	} else if (Get(number)) {
		value = number != 0;
	} else {
		return false;
	}
	return true;
}

bool Json::Get(int64_t& value) const {
	double exact;
	switch (kind) {
		case Kind::Int: value = integer; return true;
		case Kind::Number: return ReadWhole(number, value);
		case Kind::Text: return ReadNumber(*text, value) || (ReadNumber(*text, exact) && ReadWhole(exact, value));
		default: return false;
	}
}

bool Json::Get(double& value) const {
	switch (kind) {
		case Kind::Int: value = static_cast<double>(integer); return true;
		case Kind::Number: value = number; return true;
		case Kind::Text: return ReadNumber(*text, value);
		default: return false;
	}
}

bool Json::Get(std::string& value) const {
	switch (kind) {
		case Kind::Text: value = *text; return true;
		case Kind::Bool:
		case Kind::Int:
		case Kind::Number: value = ToText(); return true;
		default: return false;
	}
}

bool Json::Bool(bool missing) const {
	bool value = missing;
	Get(value);
	return value;
}

int Json::Int(int missing) const {
	int64_t value;
	bool fits = Get(value) && value >= std::numeric_limits<int>::min() && value <= std::numeric_limits<int>::max();
	return fits ? static_cast<int>(value) : missing;
}

int64_t Json::Long(int64_t missing) const {
	int64_t value = missing;
	Get(value);
	return value;
}

float Json::Float(float missing) const {
	double value;
	return Get(value) ? static_cast<float>(value) : missing;
}

double Json::Double(double missing) const {
	double value = missing;
	Get(value);
	return value;
}

std::string Json::Text(std::string_view missing) const {
	std::string value;
	return Get(value) ? value : std::string(missing);
}

const std::vector<Json>& Json::Items() const& {
	return kind == Kind::List ? *items : noItems;
}

const std::vector<Json::Member>& Json::Members() const& {
	return kind == Kind::Object ? *members : noMembers;
}

std::vector<Json> Json::Items() && {
	return kind == Kind::List ? std::move(*items) : std::vector<Json>();
}

std::vector<Json::Member> Json::Members() && {
	return kind == Kind::Object ? std::move(*members) : std::vector<Member>();
}

// Moves a part out of a value that is about to go.
Json Json::Take(const Json& part) {
	return &part == &null ? Json() : std::move(const_cast<Json&>(part));
}

size_t Json::Size() const {
	return Items().size() + Members().size();
}

const Json& Json::operator[](size_t index) const& {
	return index < Items().size() ? Items()[index] : null;
}

const Json& Json::operator[](std::string_view name) const& {
	const Json* value = Find(Members(), name);
	return value ? *value : null;
}

const Json& Json::AnyCase(std::string_view name) const& {
	if (const Json* value = Find(Members(), name)) {
		return *value;
	}
	for (size_t i = Members().size(); i-- > 0;) {
		if (Types::IsSameName((*members)[i].name, name)) {
			return (*members)[i].value;
		}
	}
	return null;
}

bool Json::Has(std::string_view name) const {
	return Find(Members(), name) != nullptr;
}

void Json::Set(std::string_view name, Json value) {
	Edit(name) = std::move(value);
}

Json& Json::Edit(std::string_view name) {
	if (kind == Kind::Null) {
		*this = Object();
	}
	if (kind != Kind::Object) {
		throw Error("Only an object has members, not " + Describe());
	}
	if (const Json* value = Find(*members, name)) {
		return const_cast<Json&>(*value);
	}
	return members->emplace_back(Member{std::string(name), Json()}).value;
}

void Json::Remove(std::string_view name) {
	if (kind == Kind::Object) {
		std::erase_if(*members, [name](const Member& member) { return member.name == name; });
	}
}

void Json::Add(Json item) {
	if (kind == Kind::Null) {
		*this = List();
	}
	if (kind != Kind::List) {
		throw Error("Only a list has items, not " + Describe());
	}
	items->push_back(std::move(item));
}

std::string Json::Describe() const {
	constexpr size_t Limit = 40;
	std::string start = ToText();
	if (start.size() <= Limit) {
		return start;
	}
	size_t end = Limit;
	while (end > 0 && (start[end] & 0xC0) == 0x80) { // not within a character
		end--;
	}
	return start.substr(0, end) + "...";
}
