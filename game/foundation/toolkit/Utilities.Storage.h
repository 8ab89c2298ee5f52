#pragma once

#include "game/foundation/Utilities.Files.h"

#include <iosfwd>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// More folders and files than Utilities.Files.h has: copying, moving and deleting them, and reading tables out of them.
// Bytes are held in strings. What fails raises an Error, unless a line below says otherwise.
namespace QuillBarrow::Utilities {
	inline constexpr std::string_view RUNTIME_TMP_FOLDER_NAME = "Temp";
	inline constexpr std::string_view CHEAT_FOLDER_NAME = "Cheat";
	// Separators for Strings::Split.
	inline constexpr std::string_view SPLIT_CHAR_TAB = "\t";
	inline constexpr std::string_view SPLIT_CHAR_SPACE = " ";
	inline constexpr std::string_view SPLIT_CHAR_COMMA = ",";
	inline constexpr std::string_view SPLIT_CHAR_NEW_LINE = "\n";

	// --- the game's folders ---
	// Only their paths: nothing is created. With a separator, the path ends with "/".
	std::string GetProjectPath(bool withSeparator = false);
	std::string GetAssetsPath(bool withSeparator = false);
	std::string GetResourcesPath(bool withSeparator = false);
	std::string GetRuntimeTempFolderPath(bool withSeparator = false);
	std::string GetRuntimeTempFolderPath_Resources(bool withSeparator = false);
	std::string GetRuntimeDataFolderPath_Resources_FullPathIO(bool withSeparator = false);

	// A folder on the storage that all apps share; empty when none can be written to. The first one found is remembered, and later
	// calls return it whatever name they ask for.
	std::string GetExternalFolderPath(bool withSeparator, const std::string& folderName);
	bool CanCreateFolderAndCanWrite(const std::string& folder_path);

	// --- folders ---
	void CheckAndCreateDirectory(const std::string& path);
	// Copies everything below the source, replacing files of the same name.
	void CopyDirectory(const std::string& SourcePath, const std::string& DestinationPath);
	// Copies or moves a file into the folder, under its own name. The folder is created in any case.
	void CopyFile(const std::string& filepath, const std::string& toFolder, bool overwrite, bool createDirectory);
	void CutFile(const std::string& filepath, const std::string& toFolder, bool overwrite, bool createDirectory);
	void FileDeleteSafe(const std::string& filepath);
	void DirectoryDeleteSafe(const std::string& filepath, bool recursive = true);
	// Whether no file lies directly in it; folders don't count.
	bool IsEmptyFoder(const std::string& dirPath);
	// The first of prefix0, prefix1, prefix2 ... that is no folder yet.
	std::string GetFolderPathNotExist(const std::string& path_with_prefix);
	std::string FixPath(const std::string& s);
	// Developers' aids; phones have no file browser to open.
	bool OpenDirectory(const std::string& dirPath);
	void OpenFileWithDefaultApp(const std::string& path);

	// --- files ---
	bool FileExist(const std::string& filepath);
	std::string ReadAllBytes(const std::string& filepath);
	// Reads a stream to its end.
	std::string ReadAllBytes(std::istream& reader);
	std::string ReadAllText(const std::string& filepath);

	// --- lines and tables ---
	// The lines that aren't empty. A missing file or an empty text gives none, and a line in the log.
	std::vector<std::string> ReadCSV(const std::string& filepath, bool removeFirstLine = true);
	std::vector<std::string> ReadCSV_FromText(std::string_view text, bool removeFirstLine = true);
	std::vector<std::string> ReadCSV_FromResources(const std::string& filepath, bool removeFirstLine = true);
	// Rows of cells, as copied out of a spreadsheet. Empty cells and rows are left out.
	using Table = std::vector<std::vector<std::string>>;
	Table ReadExcelFormat(std::string_view text);
	Table ReadExcelFormat_FromFile(const std::string& filepath);
	Table ReadExcelFormat_FromResources(const std::string& filepath);

	// --- bytes ---
	std::string BytesToString(std::string_view arr);
	std::string StringToBytes(std::string_view s);
	std::istringstream GenerateStreamFromString(const std::string& s);
	// Each 4 bytes are one number, the highest byte first.
	std::vector<float> BytesToFloats(std::string_view array);

	// As SafeJsonDeserializeObject.
	template <class T>
	std::optional<T> SafeJsonDeserializeObject_FromFilepath(const std::string& path, const Action<std::string>& onError = {}) {
		std::optional<std::string> content = ReadAllTextSafe(path);
		if (!content) {
			ReportJsonFailure("File not found to deseri: " + path, onError);
			return std::nullopt;
		}
		return SafeJsonDeserializeObject<T>(*content, onError);
	}
}
