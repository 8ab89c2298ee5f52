#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The game's files. Paths are UTF-8 text with "/"; what fails raises an Error with the path and the reason.
// Paths of the form "jar:file://" + anything + "!/assets/" + name mean files that came with the game: they can be
// tested, measured and read, not written. May be used from any thread.
namespace Files {
	// The folder that keeps what the player has: progress, downloads, caches. Made on first use.
	const std::string& Data();
	// The folder that came with the game, with "resources", "packed" and "assets" in it. Only read.
	const std::string& Content();
	// Choose other folders for the two. Called by start-up (--data) and by tests before anything is read. An empty text means the
	// usual place.
	void SetData(const std::string& folder);
	void SetContent(const std::string& folder);

	// The path of a built-in resource, named without its extension: Resource("FileConfigsV2/table_global").
	// Empty when there is none of that kind.
	enum class Kind { Text, Picture, Sound };
	std::string Resource(std::string_view name, Kind kind = Kind::Text);

	// Turns a path that came from outside (a manifest, an archive, a server) into a real one below the folder, the
	// folder itself for an empty one. Nothing when it is absolute, climbs with "..", follows a link out of the folder
	// or holds a NUL. The result has no "." and no doubled or last "/". Every such path goes through here.
	std::optional<std::string> Inside(const std::string& folder, std::string_view path);

	// Whether there is a file; a folder doesn't count.
	bool Exists(const std::string& path);
	bool FolderExists(const std::string& path);
	// The whole file. One of more than 1 GiB raises an Error.
	std::string ReadBytes(const std::string& path);
	// The whole file without the byte-order mark that some editors put before a text.
	std::string ReadText(const std::string& path);
	// Replaces the file whole or not at all. Its folder must exist.
	void Write(const std::string& path, std::string_view bytes);

	// Names in the folder, sorted, without its path.
	std::vector<std::string> ListFiles(const std::string& folder);
	std::vector<std::string> ListFolders(const std::string& folder);
	// Paths of all files below the folder, at any depth, relative to it.
	std::vector<std::string> ListAllFiles(const std::string& folder);

	// Makes the folder with its parents; nothing when it exists.
	void MakeFolder(const std::string& path);
	// Replaces an existing target only when asked to.
	void Copy(const std::string& from, const std::string& to, bool overwrite = false);
	// Copies everything below a folder into another one, replacing files of the same name.
	void CopyFolder(const std::string& from, const std::string& to);
	// Replaces an existing target.
	void Move(const std::string& from, const std::string& to);
	// Deletes a file. A missing one is no error.
	void Delete(const std::string& path);
	// Deletes a folder with everything in it. Without its content, only an empty one. A missing one is no error.
	void DeleteFolder(const std::string& path, bool withContent = true);

	int64_t Size(const std::string& path);
	// When the file was changed last, in seconds since 1970, UTC.
	int64_t ChangedAt(const std::string& path);
	// A text that is another one whenever the file has been written anew. Empty when there is no file.
	std::string Version(const std::string& path);

	// Pieces of a path: "a/b.zip" is made of Folder "a", Name "b.zip" and Stem "b".
	std::string Join(std::string_view folder, std::string_view name);
	std::string Folder(std::string_view path);
	std::string Name(std::string_view path);
	std::string Stem(std::string_view path);
}
