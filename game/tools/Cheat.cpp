#include "game/foundation/Cheat.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"

#include <algorithm>
#include <filesystem>
#include <limits>
#include <optional>
#include <vector>

namespace QuillBarrow {
	static bool loadedData = false;
	static std::vector<std::string> lines;

	std::string Cheat::Filepath() {
		return Files::Join(std::filesystem::current_path().string(), "cheat.txt");
	}

	static void LoadLines() {
		if (loadedData) {
			return;
		}
		loadedData = true;
		const std::string path = Cheat::Filepath();
		Guard(path, [&path] {
			if (Files::Exists(path)) {
				lines = Strings::Split(Strings::Replace(Files::ReadText(path), "\r\n", "\n"), "\n");
			}
		});
	}

	// Null when it is off. Only the first line with the key counts, also when that is off.
	static const std::string* FindActiveLine(std::string_view key) {
		LoadLines();
		auto line = std::ranges::find_if(lines, [key](const std::string& text) { return text.starts_with(key); });
		return line == lines.end() || line->empty() || line->ends_with('*') ? nullptr : &*line;
	}

	static void TellUse(std::string_view key, const std::string& line) {
		const std::string name(key);
		auto has = [&line](char mark) { return line.find(mark) != std::string::npos; };
		if (has('#')) {
			Log::Info("cheat: " + name);
		} else if (has('@')) {
			Log::Warning("cheat: " + name);
		} else if (has('!')) {
			Log::Error("cheat: " + name);
		} else if (has('$')) {
			Log::Info(Format("<color=blue><b>{0}</b></color>", name));
		} else if (has('%')) {
			Log::Info(Format("<color=orange><b>{0}</b></color>", name));
		}
	}

	static std::optional<std::string> GetValueOf(const std::string& line) {
		std::vector<std::string> parts = Strings::Split(line, "\\");
		return parts.size() > 1 ? std::optional(parts[1]) : std::nullopt;
	}

	// The value in the key's line, as `parse` reads it. The log tells of the line even if its value can't be read.
	template <class Value, class Parse>
	static Value GetOr(std::string_view key, const Value& normal, Parse parse) {
		const std::string* line = FindActiveLine(key);
		std::optional<std::string> text = line ? GetValueOf(*line) : std::nullopt;
		if (!text) {
			return normal;
		}
		TellUse(key, *line);
		return parse(*text).value_or(normal);
	}

	static std::optional<int> ReadWhole(const std::string& text) {
		return ParseInt(text);
	}

	bool Cheat::Get(std::string_view key) {
		const std::string* line = FindActiveLine(key);
		if (line) {
			TellUse(key, *line);
		}
		return line != nullptr;
	}

	int Cheat::Get(std::string_view key, int normal) {
		return GetOr(key, normal, ReadWhole);
	}

	// --- nothing calls these yet ---

	static std::optional<float> ReadNumber(const std::string& text) {
		return ParseFloat(text);
	}
	static std::optional<std::string> ReadAnything(const std::string& text) {
		return text;
	}

	float Cheat::Get(std::string_view key, float normal) {
		return GetOr(key, normal, ReadNumber);
	}
	std::string Cheat::Get(std::string_view key, const std::string& normal) {
		return GetOr(key, normal, ReadAnything);
	}

	template <class Value, class Parse>
	static bool TryGet(std::string_view key, Value* value, const Value& missing, Parse parse) {
		const std::string* line = FindActiveLine(key);
		std::optional<std::string> text = line ? GetValueOf(*line) : std::nullopt;
		std::optional<Value> found = text ? parse(*text) : std::nullopt;
		*value = found.value_or(missing);
		if (found) {
			TellUse(key, *line);
		}
		return found.has_value();
	}

	bool Cheat::Get(std::string_view key, int* value) {
		return TryGet(key, value, std::numeric_limits<int>::lowest(), ReadWhole);
	}
	bool Cheat::Get(std::string_view key, float* value) {
		return TryGet(key, value, std::numeric_limits<float>::lowest(), ReadNumber);
	}
	bool Cheat::Get(std::string_view key, std::string* value) {
		return TryGet(key, value, std::string(), ReadAnything);
	}

	void Cheat::Forget() {
		loadedData = false;
		lines.clear();
	}
}
