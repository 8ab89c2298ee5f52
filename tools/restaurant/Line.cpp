#include "tools/restaurant/Line.h"

#include "engine/core/Log.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"

#include <algorithm>
#include <charconv>

namespace {
	std::string_view SkipBlanks(std::string_view text) {
		return text.substr(std::min(text.find_first_not_of(" \t\r"), text.size()));
	}

	// Takes a word off the text's front, up to one of these characters. In quotes it may hold any.
	std::string CutWord(std::string_view& text, std::string_view stops) {
		bool isQuoted = text.starts_with('"');
		text.remove_prefix(isQuoted);
		size_t end = std::min(isQuoted ? text.find('"') : text.find_first_of(stops), text.size());
		std::string word(text.substr(0, end));
		text.remove_prefix(std::min(end + isQuoted, text.size()));
		return word;
	}
}

std::vector<Line> Line::Read(std::string_view text, const std::string& source) {
	std::vector<Line> top;
	int number = 0;
	for (const std::string& written : Strings::Split(text, "\n")) {
		number++;
		size_t depth = std::min(written.find_first_not_of('\t'), written.size());
		std::string content = Strings::Trim(written.substr(depth, written.find(" #", depth) - depth));
		if (content.empty() || content.starts_with('#')) {
			continue;
		}
		std::vector<Line>* lines = &top;
		for (size_t level = 0; level < depth && lines && !lines->empty(); level++) {
			lines = &lines->back().below;
		}
		Line line;
		line.place = source + ":" + std::to_string(number);
		if (depth > 0 && lines == &top) {
			line.Fail("nothing stands above this line");
		}
		line.ReadValues(content);
		lines->push_back(std::move(line));
	}
	return top;
}

void Line::ReadValues(std::string_view text) {
	while (!(text = SkipBlanks(text)).empty()) {
		Value value{"", {CutWord(text, " \t=")}};
		if (text.starts_with("=[")) {
			size_t end = text.find(']');
			if (end == std::string_view::npos) {
				Fail("the list " + value.items[0] + " has no end");
			}
			value = {value.items[0], Strings::SplitAny(text.substr(2, end - 2), " \t", true)};
			text.remove_prefix(end + 1);
		} else if (text.starts_with("=")) {
			text.remove_prefix(1);
			value = {value.items[0], {CutWord(text, " \t")}};
		}
		values.push_back(std::move(value));
	}
	kind = TakeName();
}

void Line::Fail(const std::string& problem) const {
	throw Error(place + ": " + problem);
}

std::vector<Line::Value>::iterator Line::FindName() {
	return std::ranges::find_if(values, [](const Value& value) { return value.key.empty() && !value.isRead; });
}

std::string Line::TakeName() {
	const auto found = FindName();
	if (found == values.end()) {
		Fail(kind.empty() ? "it must begin with a word" : kind + " needs a name");
	}
	const std::string name = found->items[0];
	values.erase(found); // "state burnt" has that name, and isn't burnt for it
	return name;
}

std::vector<std::string> Line::TakeNames() {
	std::vector<std::string> names;
	while (FindName() != values.end()) {
		names.push_back(TakeName());
	}
	return names;
}

bool Line::HasWord(std::string_view word) const {
	bool has = false;
	for (const Value& value : values) {
		if (value.key.empty() && value.items[0] == word) {
			has = value.isRead = true;
		}
	}
	return has;
}

bool Line::HasKey(std::string_view key) const {
	return std::ranges::find(values, key, &Value::key) != values.end();
}

std::vector<std::string> Line::GetList(std::string_view key) const {
	auto found = std::ranges::find(values, key, &Value::key);
	if (found == values.end()) {
		return {};
	}
	found->isRead = true;
	return found->items;
}

std::string Line::GetText(std::string_view key) const {
	std::vector<std::string> items = GetList(key);
	if (items.size() > 1) {
		Fail(std::string(key) + " can't be a list");
	}
	return items.empty() ? "" : items[0];
}

std::vector<float> Line::ReadNumbers(const std::string& text) const {
	std::vector<float> numbers;
	for (const std::string& part : Strings::Split(text, ",")) {
		float number = 0;
		auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), number);
		if (error != std::errc() || end != part.data() + part.size()) {
			Fail("\"" + part + "\" is no number");
		}
		numbers.push_back(number);
	}
	return numbers;
}

float Line::GetNumber(std::string_view key, float missing) const {
	std::string text = GetText(key);
	return text.empty() ? missing : ReadNumbers(text)[0];
}

std::vector<std::vector<float>> Line::GetPoints(std::string_view key, size_t count) const {
	std::vector<std::vector<float>> points;
	for (const std::string& item : GetList(key)) {
		points.push_back(ReadNumbers(item));
		if (points.back().size() != count) {
			Fail(std::string(key) + " needs " + std::to_string(count) + " numbers, not \"" + item + "\"");
		}
	}
	return points;
}

std::vector<int> Line::GetLevels(std::string_view key) const {
	std::vector<int> levels;
	for (const std::string& item : GetList(key)) {
		auto level = ParseInt(item);
		if (!level) {
			Fail(std::string(key) + " needs whole numbers, not \"" + item + "\"");
		}
		levels.push_back(*level);
	}
	return levels;
}

void Line::Finish() const {
	for (const Value& value : values) {
		if (!value.isRead) {
			Fail(kind + " knows nothing of " + (value.key.empty() ? "\"" + value.items[0] + "\"" : value.key));
		}
	}
}
