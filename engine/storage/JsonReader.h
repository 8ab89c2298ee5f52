#pragma once

#include "engine/storage/Json.h"

// Fills values from a Json by their ValueType. Json::Read and FromJson use it as it is; the template loader derives from
// it to give references, colours and the like their own written forms:
//
//	void Read(const ValueType& type, void* value, const Json& json) override {
//		if (type.kind == ValueType::Kind::Reference) {
//			if (!type.refer(value, FindObject(json.Text()))) {
//				Fail(json, "the object is no " + ...);
//			}
//			return;
//		}
//		JsonReader::Read(type, value, json);
//	}
class JsonReader {
public:
	// The file's name, for messages.
	explicit JsonReader(std::string source = {}) : source(std::move(source)) {}
	virtual ~JsonReader() = default;

	// Fills one value. It comes here again for everything inside that value.
	virtual void Read(const ValueType& type, void* value, const Json& json);

	// Names must be exactly those of the members, and no list keeps its default items.
	bool isPlain = false;

protected:
	// The text has a member that the record doesn't know. Nothing happens unless somebody overrides this.
	virtual void OnUnknownMember(std::string_view name, const Json& value) {}

	// Where the reader is: "levels[3].classes[0].numCus".
	std::string Path() const;
	// Raises a JsonError with file, line and path.
	[[noreturn]] void Fail(const Json& json, const std::string& problem) const;

private:
	// One member or item on the way to the current value.
	class Step;

	void ReadNumber(const ValueType& type, void* value, const Json& json);
	void ReadRecord(const ValueType& type, void* record, const Json& json);
	void ReadList(const ValueType& type, void* list, const Json& json);
	void ReadMap(const ValueType& type, void* map, const Json& json);

	std::string source;
	const Step* last = nullptr;
};
