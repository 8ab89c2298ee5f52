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
// changes to the disk together or not at all: when the game is killed, at most its last frame is lost.
// Before Open everything works, too, but nothing is kept, as in many tests. Main thread only.
namespace Preferences {
	// Reads the values of this folder's file, "preferences.db". A damaged file is set aside, and the copy that the last Save has
	// made takes its place; without one the game begins anew.
	void Open(const std::string& folder);
	// Saves, and empties the memory.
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
	// Deletes everything and sets these values.
	void Replace(const std::unordered_map<std::string, Preference>& values);

	// Writes what has changed since the last commit. Called by the frame loop.
	void Commit();
	// Commits, and waits until the disk has everything, so that a dead battery takes nothing. For pausing and quitting.
	void Save();
	// False while the disk refuses to write, and when another running game has the file.
	bool CanSave();
	// Another running game had the file when it was opened. This game's changes are never kept, even after the other has ended.
	bool IsTaken();
}
