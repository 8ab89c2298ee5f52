#include "engine/storage/Json.h"

#include "engine/values/DateTime.h"

#include <cmath>
#include <cstring>

namespace {
	// The value of an enumeration that has this name; -1 when none has.
	int64_t FindName(const ValueType& type, const std::string& name) {
		auto names = type.names();
		for (size_t i = 0; i < names.size(); i++) {
			if (Types::IsSameName(names[i], name)) {
				return int64_t(i);
			}
		}
		return -1;
	}

	std::string ListNames(const ValueType& type) {
		std::string list;
		for (std::string_view name : type.names()) {
			list += (list.empty() ? "" : ", ") + std::string(name);
		}
		return "one of " + list;
	}
}

// Fills values from a Json by their ValueType.
class JsonReader {
public:
	// The source is a file's name, for messages. A plain reader knows members only by their exact names and keeps no
	// default items of a list.
	explicit JsonReader(std::string source = {}, bool isPlain = false) : source(std::move(source)), isPlain(isPlain) {}
	void Read(const ValueType& type, void* value, const Json& json);

private:
	// One member or item on the way to the current value.
	class Step;

	void Clear(const ValueType& type, void* value);
	void ReadNumber(const ValueType& type, void* value, const Json& json);
	void ReadRecord(const ValueType& type, void* record, const Json& json);
	void ReadList(const ValueType& type, void* list, const Json& json);
	void ReadMap(const ValueType& type, void* map, const Json& json);

	// Raises a JsonError with file, line and path: "table.json:12: levels[3].classes[0].numCus: ...".
	[[noreturn]] void Fail(const Json& json, const std::string& problem) const;
	// The same for a value of the wrong kind: expected "a date".
	[[noreturn]] void FailKind(const Json& json, const std::string& expected) const;

	const std::string source;
	const bool isPlain;
	const Step* last = nullptr;
};

class JsonReader::Step {
public:
	Step(JsonReader& reader, std::string_view name, size_t index = 0)
		: name(name), index(index), before(reader.last), reader(reader) {
		reader.last = this;
	}
	~Step() { reader.last = before; }

	std::string Path() const {
		std::string path = before ? before->Path() : "";
		if (name.empty()) {
			return path + "[" + std::to_string(index) + "]";
		}
		return path + (path.empty() ? "" : ".") + std::string(name);
	}

private:
	const std::string_view name; // of a member or key; empty for an item of a list
	const size_t index;
	const Step* const before;
	JsonReader& reader;
};

void JsonReader::Fail(const Json& json, const std::string& problem) const {
	std::string message = source;
	if (json.Line() > 0) {
		message += (source.empty() ? "line " : ":") + std::to_string(json.Line());
	}
	if (last) {
		message += (message.empty() ? "" : ": ") + last->Path();
	}
	throw JsonError(message + (message.empty() ? "" : ": ") + problem, json.Line(), 0);
}

void JsonReader::Read(const ValueType& type, void* value, const Json& json) {
	if (json.IsNull()) {
		Clear(type, value);
		return;
	}
	switch (type.kind) {
		case ValueType::Kind::Bool:
			if (!json.Get(*static_cast<bool*>(value))) {
				FailKind(json, "true or false");
			}
			break;
		case ValueType::Kind::Int:
		case ValueType::Kind::Float: ReadNumber(type, value, json); break;
		case ValueType::Kind::Text:
			if (!json.Get(*static_cast<std::string*>(value))) {
				FailKind(json, "a text");
			}
			break;
		case ValueType::Kind::Date:
			if (std::optional<DateTime> date = DateTime::Parse(json.Text())) {
				*static_cast<DateTime*>(value) = *date;
			} else {
				FailKind(json, "a date");
			}
			break;
		case ValueType::Kind::Json: *static_cast<Json*>(value) = json; break;
		case ValueType::Kind::Record: ReadRecord(type, value, json); break;
		case ValueType::Kind::List: ReadList(type, value, json); break;
		case ValueType::Kind::Map: ReadMap(type, value, json); break;
		case ValueType::Kind::Holder:
			type.resize(value, 1);
			Read(type.item(), type.at(value, 0), json);
			break;
		case ValueType::Kind::Reference: Fail(json, "only templates can refer to objects"); break;
	}
}

void JsonReader::Clear(const ValueType& type, void* value) {
	switch (type.kind) {
		case ValueType::Kind::Text: static_cast<std::string*>(value)->clear(); break;
		case ValueType::Kind::Json: *static_cast<Json*>(value) = Json(); break;
		case ValueType::Kind::List:
		case ValueType::Kind::Map:
		case ValueType::Kind::Holder: type.resize(value, 0); break;
		case ValueType::Kind::Reference: type.refer(value, nullptr); break;
		default: break;
	}
}

void JsonReader::ReadNumber(const ValueType& type, void* value, const Json& json) {
	if (json.IsText() && json.Text().empty()) {
		return; // like null
	}
	if (type.kind == ValueType::Kind::Float) {
		double number;
		if (!json.Get(number)) {
			FailKind(json, "a number");
		}
		if (type.size == sizeof(double)) {
			*static_cast<double*>(value) = number;
			return;
		}
		float rounded = static_cast<float>(number);
		if (std::isinf(rounded) && !std::isinf(number)) {
			Fail(json, json.Describe() + " is out of range");
		}
		*static_cast<float*>(value) = rounded;
		return;
	}
	int64_t number = type.names && json.IsText() ? FindName(type, json.Text()) : -1;
	if (number < 0 && (json.GetKind() == Json::Kind::Bool || !json.Get(number))) {
		FailKind(json, type.names ? ListNames(type) : "a whole number");
	}
	int bits = 8 * type.size - (type.isSigned ? 1 : 0);
	bool fits = bits >= 63 || number >> bits == 0 || (type.isSigned && number >> bits == -1);
	if (!fits || (!type.isSigned && number < 0)) {
		Fail(json, json.Describe() + " is out of range");
	}
	// The low bytes come first on every processor that the game runs on.
	std::memcpy(value, &number, type.size);
}

void JsonReader::ReadRecord(const ValueType& type, void* record, const Json& json) {
	if (!json.IsObject()) {
		FailKind(json, "an object");
	}
	// Texts mostly hold the members in the order of their declaration.
	size_t next = 0;
	for (const Json::Member& entry : json.Members()) {
		const ValueType::Member* member = type.FindMember(entry.name, isPlain, next);
		if (!member) {
			continue;
		}
		next = member - type.Members().data() + 1;
		Step step(*this, member->name);
		Read(*member->type, static_cast<char*>(record) + member->offset, entry.value);
	}
}

void JsonReader::ReadList(const ValueType& type, void* list, const Json& json) {
	if (!json.IsList()) {
		FailKind(json, "a list");
	}
	size_t first = type.keepsDefaults && !isPlain ? type.count(list) : 0;
	if (first == 0) {
		type.resize(list, 0); // else the members that an item of the text lacks would keep the old item's values
	}
	const std::vector<Json>& items = json.Items();
	type.resize(list, first + items.size());
	const ValueType& item = type.item();
	for (size_t i = 0; i < items.size(); i++) {
		Step step(*this, {}, i);
		Read(item, type.at(list, first + i), items[i]);
	}
}

void JsonReader::ReadMap(const ValueType& type, void* map, const Json& json) {
	if (!json.IsObject()) {
		FailKind(json, "an object");
	}
	type.resize(map, 0);
	const ValueType& item = type.item();
	for (const Json::Member& entry : json.Members()) {
		Step step(*this, entry.name);
		void* value = type.add(map, entry.name);
		if (!value) {
			Fail(entry.value, "the name isn't a whole number");
		}
		Read(item, value, entry.value);
	}
}

void JsonReader::FailKind(const Json& json, const std::string& expected) const {
	Fail(json, "expected " + expected + ", found " + json.Describe());
}

void FillFromJson(const ValueType& type, void* value, const Json& json) {
	JsonReader().Read(type, value, json);
}

bool FillFromText(const ValueType& type, void* value, std::string_view text, const std::string& source, bool isPlain) {
	Json json = Json::Parse(text, source);
	if (json.IsNull()) {
		return false;
	}
	if (isPlain && !json.IsObject()) {
		throw JsonError((source.empty() ? "JSON text" : source) + ": expected an object", json.Line(), 0);
	}
	JsonReader(source, isPlain).Read(type, value, json);
	return true;
}
