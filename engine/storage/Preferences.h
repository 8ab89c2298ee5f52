#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>
#include <vector>

// One remembered value.
using Preference = std::variant<int, float, std::string>;

// The values that the game remembers from start to start, by key: the player's progress and settings.
// Reads and writes touch only memory. The frame loop calls Commit at each frame's end, which brings the frame's
// changes to the disk together or not at all: however the game ends, at most its last frame is forgotten.
// Before Open (in tests, say) everything works too, but nothing is kept. Main thread only.
namespace Preferences {
	// Opens the store in this folder, closing the one before. What can't be read is set aside, and the state of the last
	// Save takes its place; without any the store starts empty.
	void Open(const std::string& folder);
	// Saves and forgets everything.
	void Close();

	// A key that is missing or holds another type of value reads as the fallback.
	int GetInt(std::string_view key, int fallback = 0);
	float GetFloat(std::string_view key, float fallback = 0);
	std::string GetString(std::string_view key, std::string_view fallback = {});
	bool HasKey(std::string_view key);
	// All keys that begin like this, by the alphabet.
	std::vector<std::string> FindKeys(std::string_view beginning);

	// A key has one value: setting another type replaces it.
	void SetInt(std::string_view key, int value);
	void SetFloat(std::string_view key, float value);
	void SetString(std::string_view key, std::string_view value);

	void DeleteKey(std::string_view key);
	void DeleteAll();
	// From now on there are these values and no others.
	void Replace(const std::unordered_map<std::string, Preference>& values);

	// Writes what changed since the last time. Called by the frame loop.
	void Commit();
	// The same, and the disk has it when this returns: also after a dead battery. For pausing and quitting.
	void Save();
	// False while the disk refuses or another running game has the store: what happens now may be forgotten.
	bool CanSave();
	// The latest progress was damaged: this is what the game had before, mostly when it was last left.
	bool IsRestored();
	// Another running game has the store. Nothing of this one will be kept, also once the other has ended.
	bool IsTaken();
}
