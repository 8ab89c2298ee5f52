#include "game/foundation/toolkit/Utilities.Storage.h"

#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/values/Strings.h"

#include <SDL.h>

#include <bit>
#include <filesystem>
#include <istream>
#include <iterator>
#include <sstream>

namespace QuillBarrow {
	namespace {
		constexpr const char* EXTERNAL_FOLDER_KEY = "external_folder_path";

		std::string End(const std::string& path, bool withSeparator) {
			return withSeparator ? path + "/" : path;
		}

		// The first folder of that name that can be written to.
		std::string FindExternalFolder(const std::string& folderName) {
			std::vector<std::string> places = {"/storage/sdcard0", "/storage/emulated/0", "/storage/sdcard1", "/storage", "/sdcard", "/mnt/sdcard"};
			// The game's own folder lies on the shared storage too: /storage/emulated/0/Android/data/...
			size_t android = Files::Data().find("Android");
			if (android != std::string::npos && android >= 2) {
				places.insert(places.begin(), Files::Data().substr(0, android - 1));
			}
			for (const std::string& place : places) {
				std::optional<std::string> folder = Files::Inside(place, folderName);
				if (folder && Utilities::CanCreateFolderAndCanWrite(*folder)) {
					return *folder;
				}
			}
			return "";
		}

		std::vector<std::string> WithoutEmptyOnes(std::vector<std::string> lines, bool removeFirstLine) {
			if (removeFirstLine) {
				lines.erase(lines.begin());
			}
			std::erase(lines, "");
			return lines;
		}
	}

	// --- the game's folders ---

	std::string Utilities::GetProjectPath(bool withSeparator) {
		return End(Files::Data(), withSeparator);
	}

	std::string Utilities::GetAssetsPath(bool withSeparator) {
		return End(Files::Join(Files::Data(), "Assets"), withSeparator);
	}

	std::string Utilities::GetResourcesPath(bool withSeparator) {
		return End(Files::Join(Files::Data(), "Assets/Resources"), withSeparator);
	}

	std::string Utilities::GetRuntimeTempFolderPath(bool withSeparator) {
		return End(Files::Join(GetRuntimeDataFolderPath(), RUNTIME_TMP_FOLDER_NAME), withSeparator);
	}

	std::string Utilities::GetRuntimeTempFolderPath_Resources(bool withSeparator) {
		return End(Files::Join(GetRuntimeDataFolderPath_Resources(), RUNTIME_TMP_FOLDER_NAME), withSeparator);
	}

	std::string Utilities::GetRuntimeDataFolderPath_Resources_FullPathIO(bool withSeparator) {
		return End(Files::Join(GetResourcesPath(), RUNTIME_DATA_FOLDER_NAME), withSeparator);
	}

	std::string Utilities::GetExternalFolderPath(bool withSeparator, const std::string& folderName) {
		std::string folder = Preferences::GetString(EXTERNAL_FOLDER_KEY);
		if (folder.empty() || !CanCreateFolderAndCanWrite(folder)) {
			folder = FindExternalFolder(folderName);
		}
		if (folder.empty()) {
			return "";
		}
		Preferences::SetString(EXTERNAL_FOLDER_KEY, folder);
		return End(folder, withSeparator);
	}

	bool Utilities::CanCreateFolderAndCanWrite(const std::string& folder_path) {
		try {
			std::string file = Files::Join(folder_path, "tmpfile_quillbarrow");
			Files::MakeFolder(folder_path);
			Files::Write(file, "");
			Files::Delete(file);
			return true;
		} catch (const std::exception&) {
			return false;
		}
	}

	// --- folders ---

	void Utilities::CheckAndCreateDirectory(const std::string& path) {
		Files::MakeFolder(path);
	}

	void Utilities::CopyDirectory(const std::string& SourcePath, const std::string& DestinationPath) {
		Files::CopyFolder(SourcePath, DestinationPath);
	}

	void Utilities::CopyFile(const std::string& filepath, const std::string& toFolder, bool overwrite, bool) {
		Files::MakeFolder(toFolder);
		Files::Copy(filepath, Files::Join(toFolder, Files::Name(filepath)), overwrite);
	}

	void Utilities::CutFile(const std::string& filepath, const std::string& toFolder, bool overwrite, bool createDirectory) {
		CopyFile(filepath, toFolder, overwrite, createDirectory);
		// A file that was in that folder already was copied onto itself, and must stay.
		std::error_code unknown;
		if (!std::filesystem::equivalent(filepath, Files::Join(toFolder, Files::Name(filepath)), unknown)) {
			Files::Delete(filepath);
		}
	}

	void Utilities::FileDeleteSafe(const std::string& filepath) {
		if (FileExist(filepath)) {
			Files::Delete(filepath);
		}
	}

	void Utilities::DirectoryDeleteSafe(const std::string& filepath, bool recursive) {
		Files::DeleteFolder(filepath, recursive);
	}

	bool Utilities::IsEmptyFoder(const std::string& dirPath) {
		return Files::ListFiles(dirPath).empty();
	}

	std::string Utilities::GetFolderPathNotExist(const std::string& path_with_prefix) {
		int number = 0;
		while (Files::FolderExists(path_with_prefix + std::to_string(number))) {
			number++;
		}
		return path_with_prefix + std::to_string(number);
	}

	std::string Utilities::FixPath(const std::string& s) {
		return s;
	}

	bool Utilities::OpenDirectory(const std::string&) {
		return false;
	}

	void Utilities::OpenFileWithDefaultApp(const std::string& path) {
		if (!Files::Exists(path)) {
			throw Error("Can't open " + path + ": there is no such file");
		}
		std::string whole = std::filesystem::absolute(path).string(); // never mistaken for an option
		if (Device::IsUsingSystem() && SDL_OpenURL(whole.c_str()) != 0) {
			throw Error("Can't open " + path + ": " + SDL_GetError());
		}
	}

	// --- files ---

	bool Utilities::FileExist(const std::string& filepath) {
		return Files::Exists(filepath);
	}

	std::string Utilities::ReadAllBytes(const std::string& filepath) {
		return Files::ReadBytes(filepath);
	}

	std::string Utilities::ReadAllBytes(std::istream& reader) {
		std::string bytes{std::istreambuf_iterator<char>(reader), {}};
		if (reader.bad()) {
			throw Error("Can't read the stream to its end");
		}
		return bytes;
	}

	std::string Utilities::ReadAllText(const std::string& filepath) {
		return Files::ReadText(filepath);
	}

	// --- lines and tables ---

	std::vector<std::string> Utilities::ReadCSV(const std::string& filepath, bool removeFirstLine) {
		std::optional<std::string> text = ReadAllTextSafe(filepath);
		if (!text) {
			::Log::Error("(ReadCSV) Not found find at: " + filepath);
			return {};
		}
		// The end of a line may be written as one or two characters.
		return WithoutEmptyOnes(Strings::SplitAny(Strings::Replace(*text, "\r\n", "\n"), "\r\n"), removeFirstLine);
	}

	std::vector<std::string> Utilities::ReadCSV_FromText(std::string_view text, bool removeFirstLine) {
		if (text.empty()) {
			::Log::Error("(ReadCSVFromText) Text is null!");
			return {};
		}
		return WithoutEmptyOnes(Strings::Split(text, SPLIT_CHAR_NEW_LINE), removeFirstLine);
	}

	std::vector<std::string> Utilities::ReadCSV_FromResources(const std::string& filepath, bool removeFirstLine) {
		std::optional<std::string> text = ReadAllText_Resources(filepath);
		if (!text) {
			throw Error("filepath: " + filepath);
		}
		return ReadCSV_FromText(*text, removeFirstLine);
	}

	Utilities::Table Utilities::ReadExcelFormat(std::string_view text) {
		Table table;
		for (const std::string& line : Strings::Split(text, SPLIT_CHAR_NEW_LINE)) {
			std::vector<std::string> cells = Strings::Split(line, SPLIT_CHAR_TAB, true);
			if (!cells.empty()) {
				table.push_back(std::move(cells));
			}
		}
		return table;
	}

	Utilities::Table Utilities::ReadExcelFormat_FromFile(const std::string& filepath) {
		std::optional<std::string> text = ReadAllTextSafe(filepath);
		if (!text) {
			throw Error("filepath: " + filepath);
		}
		return ReadExcelFormat(*text);
	}

	Utilities::Table Utilities::ReadExcelFormat_FromResources(const std::string& filepath) {
		std::optional<std::string> text = ReadAllText_Resources(filepath);
		if (!text) {
			throw Error("filepath: " + filepath);
		}
		return ReadExcelFormat(*text);
	}

	// --- bytes ---

	std::string Utilities::BytesToString(std::string_view arr) {
		return Strings::ToUtf8(Strings::ToUtf32(arr)); // repairs what is no UTF-8
	}

	std::string Utilities::StringToBytes(std::string_view s) {
		return std::string(s);
	}

	std::istringstream Utilities::GenerateStreamFromString(const std::string& s) {
		return std::istringstream(s);
	}

	std::vector<float> Utilities::BytesToFloats(std::string_view array) {
		std::vector<float> numbers;
		for (size_t i = 0; i + 4 <= array.size(); i += 4) {
			uint32_t bits = 0;
			for (char byte : array.substr(i, 4)) {
				bits = bits << 8 | uint8_t(byte);
			}
			numbers.push_back(std::bit_cast<float>(bits));
		}
		return numbers;
	}
}
