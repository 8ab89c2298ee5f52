#include "engine/core/Ref.h"
#include "engine/storage/Json.h"
#include "engine/values/DateTime.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>

// A text that grows at its end: each piece costs no more than copying it. With every change a store writes all that it
// has, so this must be quick.
class LongText {
public:
	[[gnu::always_inline]] LongText& operator+=(char letter) {
		*Reserve(1) = letter;
		size++;
		return *this;
	}
	[[gnu::always_inline]] LongText& operator+=(std::string_view piece) {
		piece.copy(Reserve(piece.size()), piece.size());
		size += piece.size();
		return *this;
	}
	std::string Take() {
		text.resize(size);
		return std::move(text);
	}

private:
	// The place behind the end, with room for so many letters.
	char* Reserve(size_t count) {
		if (text.size() - size < count) {
			text.resize(2 * text.size() + count + 14);
		}
		return text.data() + size;
	}
	std::string text;
	size_t size = 0;
};

namespace {
	// Writes a number with few digits when they read back as the same value, else with all that it needs. A whole one gets ".0".
	template <class Number>
	void WriteFloat(LongText& out, Number value) {
		if (!std::isfinite(value)) {
			out += std::isnan(value) ? "\"NaN\"" : value < 0 ? "\"-Infinity\"" : "\"Infinity\"";
			return;
		}
		constexpr bool isFloat = std::is_same_v<Number, float>;
		char text[40];
		char* end = std::to_chars(text, std::end(text), value, std::chars_format::general, isFloat ? 7 : 15).ptr;
		double back = 0;
		std::from_chars(text, end, back);
		if (static_cast<Number>(back) != value) {
			end = std::to_chars(text, std::end(text), value, std::chars_format::general, isFloat ? 9 : 17).ptr;
		}
		bool looksWhole = true;
		for (char* c = text; c < end; c++) {
			if (*c == 'e') {
				*c = 'E';
			}
			looksWhole = looksWhole && *c != 'E' && *c != '.';
		}
		out += std::string_view(text, end);
		if (looksWhole) {
			out += ".0";
		}
	}

	// Looks at eight letters at once, since texts can be long. The result has some of the FOUND bits when a letter needs an escape.
	constexpr uint64_t EACH = 0x0101010101010101;
	constexpr uint64_t FOUND = EACH * 0x80;
	uint64_t FindSpecial(const char* eight) {
		uint64_t letters;
		std::memcpy(&letters, eight, sizeof(letters));
		auto findSmaller = [](uint64_t letters, uint64_t limit) { return (letters - EACH * limit) & ~letters; };
		return findSmaller(letters, ' ') | findSmaller(letters ^ EACH * '"', 1) | findSmaller(letters ^ EACH * '\\', 1);
	}

	// Whether no letter needs an escape.
	bool IsPlain(std::string_view text) {
		if (text.size() < 8) {
			return std::none_of(text.begin(), text.end(), [](unsigned char c) { return c < ' ' || c == '"' || c == '\\'; });
		}
		uint64_t special = FindSpecial(text.data() + text.size() - 8);
		for (size_t i = 0; i + 8 < text.size(); i += 8) {
			special |= FindSpecial(text.data() + i);
		}
		return !(special & FOUND);
	}

	void WriteText(LongText& out, std::string_view text) {
		out += '"';
		if (IsPlain(text)) {
			out += text;
			out += '"';
			return;
		}
		size_t start = 0;
		for (size_t i = 0; i < text.size(); i++) {
			unsigned char c = static_cast<unsigned char>(text[i]);
			if (c >= ' ' && c != '"' && c != '\\') {
				continue;
			}
			out += text.substr(start, i - start);
			start = i + 1;
			switch (c) {
				case '"': out += "\\\""; break;
				case '\\': out += "\\\\"; break;
				case '\b': out += "\\b"; break;
				case '\f': out += "\\f"; break;
				case '\n': out += "\\n"; break;
				case '\r': out += "\\r"; break;
				case '\t': out += "\\t"; break;
				default: {
					constexpr char Digits[] = "0123456789abcdef";
					out += "\\u00";
					out += Digits[c >> 4];
					out += Digits[c & 15];
				}
			}
		}
		out += text.substr(start);
		out += '"';
	}
}

// Writes values and Json alike, as JSON or as the log shows them.
class JsonWriter {
public:
	enum class Style { Compact, Indented, Log };
	explicit JsonWriter(Style style) : style(style) {}
	LongText out;

	void Write(const Json& json) {
		switch (json.kind) {
			case Json::Kind::Null: out += "null"; break;
			case Json::Kind::Bool: out += json.integer ? "true" : "false"; break;
			case Json::Kind::Int: WriteWhole(json.integer); break;
			case Json::Kind::Number: WriteFloat(out, json.number); break;
			case Json::Kind::Text: WriteText(out, *json.text); break;
			case Json::Kind::List:
				Open('[');
				for (const Json& item : json.Items()) {
					Next();
					Write(item);
				}
				Close(']');
				break;
			case Json::Kind::Object:
				Open('{');
				for (const Json::Member& member : json.Members()) {
					Name(member.name);
					Write(member.value);
				}
				Close('}');
				break;
		}
	}

	void Write(const ValueType& type, const void* value) {
		// type.at takes a value that may be changed, since reading JSON uses it, too. Here nothing changes.
		void* inside = const_cast<void*>(value);
		switch (type.kind) {
			case ValueType::Kind::Bool: out += *static_cast<const bool*>(value) ? "true" : "false"; break;
			case ValueType::Kind::Int: WriteInt(type, value); break;
			case ValueType::Kind::Float:
				if (type.size == sizeof(float)) {
					WriteFloat(out, *static_cast<const float*>(value));
				} else {
					WriteFloat(out, *static_cast<const double*>(value));
				}
				break;
			case ValueType::Kind::Text: WriteText(out, *static_cast<const std::string*>(value)); break;
			case ValueType::Kind::Date: WriteText(out, static_cast<const DateTime*>(value)->ToIso()); break;
			case ValueType::Kind::Json: Write(*static_cast<const Json*>(value)); break;
			case ValueType::Kind::Record:
				Open('{');
				for (const ValueType::Member& member : type.Members()) {
					Name(member.name);
					Write(*member.type, static_cast<const char*>(value) + member.offset);
				}
				Close('}');
				break;
			case ValueType::Kind::List:
				Open('[');
				for (size_t i = 0, count = type.count(value); i < count; i++) {
					Next();
					Write(type.item(), type.at(inside, i));
				}
				Close(']');
				break;
			case ValueType::Kind::Map: WriteMap(type, value); break;
			case ValueType::Kind::Holder:
				if (type.count(value)) {
					Write(type.item(), type.at(inside, 0));
				} else {
					out += "null";
				}
				break;
			case ValueType::Kind::Reference:
				// Only the running game knows objects: JSON can't hold them.
				out += style == Style::Log && static_cast<const AnyRef*>(value)->IsAlive() ? "(object)" : "null";
				break;
		}
	}

private:
	void WriteWhole(int64_t value) {
		char text[24];
		out += std::string_view(text, std::to_chars(text, std::end(text), value).ptr);
	}

	void WriteInt(const ValueType& type, const void* value) {
		if (type.size == sizeof(int) && type.isSigned) {
			WriteWhole(*static_cast<const int*>(value)); // nearly all are of this kind, and it is the quickest way
			return;
		}
		// The low bytes come first on every processor that the game runs on.
		uint64_t bits = 0;
		std::memcpy(&bits, value, type.size);
		if (type.isSigned) {
			int unused = 64 - 8 * type.size;
			WriteWhole(static_cast<int64_t>(bits << unused) >> unused);
		} else {
			out += std::to_string(bits);
		}
	}

	void WriteMap(const ValueType& type, const void* map) {
		struct Context {
			JsonWriter& writer;
			const ValueType& item;
		} context{*this, type.item()};
		Open('{');
		type.visit(map, &context, [](void* context, std::string_view key, const void* value) {
			auto [writer, item] = *static_cast<Context*>(context);
			writer.Name(key);
			writer.Write(item, value);
		});
		Close('}');
	}

	void Open(char bracket) {
		out += bracket;
		isFirst = true;
		depth++;
	}

	void Close(char bracket) {
		depth--;
		if (!isFirst) {
			BreakLine();
		}
		out += bracket;
		isFirst = false;
	}

	// Before every item and name.
	void Next() {
		if (!isFirst) {
			out += ',';
			if (style == Style::Log) {
				out += ' ';
			}
		}
		isFirst = false;
		BreakLine();
	}

	void Name(std::string_view name) {
		Next();
		if (style == Style::Log) {
			out += name;
		} else {
			WriteText(out, name);
		}
		out += ':';
		if (style != Style::Compact) {
			out += ' ';
		}
	}

	void BreakLine() {
		if (style == Style::Indented) {
			out += '\n';
			out += std::string(2 * depth, ' ');
		}
	}

	const Style style;
	bool isFirst = true;
	int depth = 0;
};

namespace {
	JsonWriter::Style StyleOf(JsonLayout layout) {
		return layout == JsonLayout::Indented ? JsonWriter::Style::Indented : JsonWriter::Style::Compact;
	}
}

Json::Json(float value) : kind(Kind::Number), number(value) {
	LongText written;
	WriteFloat(written, value);
	std::string text = written.Take();
	std::from_chars(text.data(), text.data() + text.size(), number);
}

std::string Json::ToText(JsonLayout layout) const {
	JsonWriter writer(StyleOf(layout));
	writer.Write(*this);
	return writer.out.Take();
}

std::string WriteJson(const ValueType& type, const void* value, JsonLayout layout) {
	JsonWriter writer(StyleOf(layout));
	writer.Write(type, value);
	return writer.out.Take();
}

std::string DescribeValue(const ValueType& type, const void* value) {
	JsonWriter writer(JsonWriter::Style::Log);
	writer.Write(type, value);
	return writer.out.Take();
}
