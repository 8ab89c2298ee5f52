#pragma once

#include "game/foundation/ExceptionMan.h"
#include "game/foundation/Utilities.Files.h"

// A data file of a restaurant, or one that all restaurants share. The one that came with the game holds until a newer one is downloaded.
//
//	LevelFile file = LevelFile::Of(restaurant, "Items");
//	auto items = file.Read<ItemsFile>("Not found file: " + file.GetPath()).items;
struct LevelFile {
	std::string name; // with its folder, but without its extension
	bool isBuiltIn;

	// The file that is in use. Below 1 the current restaurant's.
	static LevelFile Of(int restaurant, const std::string& name);
	// While a restaurant is loaded, all of its files come from the same place.
	static LevelFile Of(int restaurant, const std::string& name, bool isBuiltIn);
	static LevelFile OfAllRestaurants(const std::string& name);

	// Built-in files are found by their bare name.
	std::string GetPath() const { return isBuiltIn ? name : GetFullName(); }
	std::string GetFullName() const;
	// Nothing when there is no such file.
	std::optional<std::string> ReadText() const;

	// The whole record. Raises an error when there is no file, with the caller's words, or when it is broken or isn't whole.
	template <class Record>
	Record Read(const std::string& missing, bool (*isWhole)(const Record& record) = [](const Record&) { return true; }) const {
		std::optional<std::string> text = ReadText();
		if (!text) {
			throw GlobalQuills::ExceptionMan::GetException(missing);
		}
		std::string error;
		auto record = QuillBarrow::Utilities::SafeJsonDeserializeObject<Record>(*text, [&error](const std::string& failure) { error = failure; });
		if (!record || !isWhole(*record)) {
			throw GlobalQuills::ExceptionMan::GetException_DeseriError(*text, GetFullName(), error);
		}
		return *std::move(record);
	}
};
