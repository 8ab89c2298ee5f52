#include "engine/storage/Json.h"

#include <charconv>

namespace {
	std::string At(int line, int column) {
		return column ? std::to_string(line) + ":" + std::to_string(column) : std::to_string(line);
	}

	void AppendUtf8(std::string& text, uint32_t character) {
		auto append = [&text](uint32_t byte) { text += static_cast<char>(byte); };
		if (character < 0x80) {
			append(character);
		} else if (character < 0x800) {
			append(0xC0 | character >> 6);
			append(0x80 | (character & 0x3F));
		} else if (character < 0x10000) {
			append(0xE0 | character >> 12);
			append(0x80 | (character >> 6 & 0x3F));
			append(0x80 | (character & 0x3F));
		} else {
			append(0xF0 | character >> 18);
			append(0x80 | (character >> 12 & 0x3F));
			append(0x80 | (character >> 6 & 0x3F));
			append(0x80 | (character & 0x3F));
		}
	}
}

// Reads one JSON text from its start to its end.
class JsonParser {
public:
	JsonParser(std::string_view text, const std::string& source)
		: place(text.data()), end(place + text.size()), lineStart(place), source(source) {}

	Json Parse() {
		Json value;
		if (std::string_view(place, end).starts_with("\xEF\xBB\xBF")) {
			place += 3;
		}
		SkipSpace();
		if (place == end) {
			return value;
		}
		ReadValue(value, 0);
		SkipSpace();
		if (place != end) {
			Fail("something follows the end");
		}
		return value;
	}

private:
	static constexpr int MaxDepth = 256;

	[[noreturn]] void Fail(const std::string& problem) const {
		int column = 1;
		for (const char* c = lineStart; c < place; c++) {
			column += (*c & 0xC0) != 0x80;
		}
		std::string file = source.empty() ? "JSON text" : source;
		throw JsonError(file + ":" + At(line, column) + ": " + problem, line, column);
	}

	void SkipSpace() {
		for (; place < end; place++) {
			if (*place == '\n') {
				line++;
				lineStart = place + 1;
			} else if (*place != ' ' && *place != '\t' && *place != '\r') {
				return;
			}
		}
	}

	bool Skip(char character) {
		if (place == end || *place != character) {
			return false;
		}
		place++;
		return true;
	}

	void ReadValue(Json& value, int depth) {
		value.line = line;
		if (place == end) {
			Fail("the text ends too early");
		}
		switch (*place) {
			case '{': return ReadObject(value, depth);
			case '[': return ReadList(value, depth);
			case '"':
				value.text = new std::string();
				value.kind = Json::Kind::Text;
				return ReadText(*value.text);
			case 't': return ReadWord("true", value, Json::Kind::Bool, 1);
			case 'f': return ReadWord("false", value, Json::Kind::Bool, 0);
			case 'n': return ReadWord("null", value, Json::Kind::Null, 0);
			default: return ReadNumber(value);
		}
	}

	void ReadWord(std::string_view word, Json& value, Json::Kind kind, int integer) {
		if (!std::string_view(place, end).starts_with(word)) {
			Fail("expected a value");
		}
		place += word.size();
		value.kind = kind;
		value.integer = integer;
	}

	void ReadObject(Json& value, int depth) {
		if (depth == MaxDepth) {
			Fail("nested too deeply");
		}
		value.members = new std::vector<Json::Member>();
		value.kind = Json::Kind::Object;
		place++;
		SkipSpace();
		if (Skip('}')) {
			return;
		}
		do {
			SkipSpace();
			if (place == end || *place != '"') {
				Fail("expected a name in quotes");
			}
			Json::Member& member = value.members->emplace_back();
			ReadText(member.name);
			SkipSpace();
			if (!Skip(':')) {
				Fail("expected ':'");
			}
			SkipSpace();
			ReadValue(member.value, depth + 1);
			SkipSpace();
		} while (Skip(','));
		if (!Skip('}')) {
			Fail("expected ',' or '}'");
		}
	}

	void ReadList(Json& value, int depth) {
		if (depth == MaxDepth) {
			Fail("nested too deeply");
		}
		value.items = new std::vector<Json>();
		value.kind = Json::Kind::List;
		place++;
		SkipSpace();
		if (Skip(']')) {
			return;
		}
		do {
			SkipSpace();
			ReadValue(value.items->emplace_back(), depth + 1);
			SkipSpace();
		} while (Skip(','));
		if (!Skip(']')) {
			Fail("expected ',' or ']'");
		}
	}

	void ReadText(std::string& text) {
		const char* quote = place++;
		const int firstLine = line;
		const char* const firstLineStart = lineStart;
		while (true) {
			const char* start = place;
			while (place < end && *place != '"' && *place != '\\' && *place != '\n') {
				place++;
			}
			text.append(start, place);
			if (place == end) {
				place = quote;
				line = firstLine;
				lineStart = firstLineStart;
				Fail("this text has no end");
			}
			char stop = *place++;
			if (stop == '"') {
				return;
			}
			if (stop == '\\') {
				ReadEscape(text);
			} else {
				text += '\n';
				line++;
				lineStart = place;
			}
		}
	}

	void ReadEscape(std::string& text) {
		switch (place < end ? *place++ : 0) {
			case '"': text += '"'; break;
			case '\\': text += '\\'; break;
			case '/': text += '/'; break;
			case 'b': text += '\b'; break;
			case 'f': text += '\f'; break;
			case 'n': text += '\n'; break;
			case 'r': text += '\r'; break;
			case 't': text += '\t'; break;
			case 'u': AppendUtf8(text, ReadCharacter()); break;
			default: place--; Fail("no such escape");
		}
	}

	// The four digits after \u, or two such groups for a character outside the first 65,536.
	uint32_t ReadCharacter() {
		constexpr uint32_t Broken = 0xFFFD;
		uint32_t first = ReadUnit();
		if (first < 0xD800 || first > 0xDFFF) {
			return first;
		}
		if (first > 0xDBFF || !std::string_view(place, end).starts_with("\\u")) {
			return Broken;
		}
		const char* before = place;
		place += 2;
		uint32_t second = ReadUnit();
		if (second < 0xDC00 || second > 0xDFFF) {
			place = before;
			return Broken;
		}
		return 0x10000 + ((first - 0xD800) << 10) + (second - 0xDC00);
	}

	uint32_t ReadUnit() {
		uint32_t unit = 0;
		if (end - place < 4 || std::from_chars(place, place + 4, unit, 16).ptr != place + 4) {
			Fail("expected four hexadecimal digits");
		}
		place += 4;
		return unit;
	}

	const char* SkipDigits() {
		const char* start = place;
		while (place < end && *place >= '0' && *place <= '9') {
			place++;
		}
		if (place == start) {
			Fail("expected a value");
		}
		return start;
	}

	void ReadNumber(Json& value) {
		const char* start = place;
		Skip('-');
		const char* digits = SkipDigits();
		if (*digits == '0' && place - digits > 1) {
			place = start;
			Fail("a number can't start with 0");
		}
		bool isWhole = true;
		if (Skip('.')) {
			isWhole = false;
			SkipDigits();
		}
		if (Skip('e') || Skip('E')) {
			isWhole = false;
			Skip('-') || Skip('+');
			SkipDigits();
		}
		value.kind = Json::Kind::Int;
		if (isWhole && std::from_chars(start, place, value.integer).ec == std::errc()) {
			return;
		}
		value.kind = Json::Kind::Number;
		if (std::from_chars(start, place, value.number).ec != std::errc()) {
			place = start;
			Fail("this number is too large or too small");
		}
	}

	const char* place;
	const char* const end;
	int line = 1;
	const char* lineStart;
	const std::string& source;
};

JsonError::JsonError(const std::string& message, int line, int column) : Error(message), line(line), column(column) {}

Json Json::Parse(std::string_view text, const std::string& source) {
	return JsonParser(text, source).Parse();
}
