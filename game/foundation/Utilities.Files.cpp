#include "game/foundation/Utilities.Files.h"

#include "engine/storage/Files.h"

#include <boost/core/demangle.hpp>

namespace QuillBarrow {
	static std::string Path(std::initializer_list<std::string_view> names, bool withSeparator) {
		std::string path;
		for (std::string_view name : names) {
			path = Files::Join(path, name);
		}
		return withSeparator ? path + "/" : path;
	}

	// --- the game's folders ---

	std::string Utilities::GetRuntimeDataFolderPath(bool withSeparator) {
		return Path({Files::Data(), RUNTIME_DATA_FOLDER_NAME}, withSeparator);
	}

	std::string Utilities::GetRuntimeDataFolderPath_Resources(bool withSeparator) {
		return Path({RUNTIME_DATA_FOLDER_NAME}, withSeparator);
	}

	std::string Utilities::GetDownloadedFolderPath(bool withSeparator) {
		return Path({Files::Data(), RUNTIME_DATA_FOLDER_NAME, DOWNLOADED_FOLDER_NAME}, withSeparator);
	}

	std::string Utilities::GetDownloadedFolderPath_Resources(bool withSeparator) {
		return Path({RUNTIME_DATA_FOLDER_NAME, DOWNLOADED_FOLDER_NAME}, withSeparator);
	}

	// --- files ---

	std::optional<std::string> Utilities::ReadAllTextSafe(const std::string& filepath) {
		if (!Files::Exists(filepath)) {
			return std::nullopt;
		}
		return Files::ReadText(filepath);
	}

	std::optional<std::string> Utilities::ReadAllText_Resources(const std::string& path) {
		std::string file = Files::Resource(path);
		if (file.empty()) {
			return std::nullopt;
		}
		return Files::ReadText(file);
	}

	void Utilities::WriteAllText(const std::string& filepath, std::string_view text, bool createFolder) {
		WriteAllBytes(filepath, text, createFolder);
	}

	void Utilities::WriteAllBytes(const std::string& filepath, std::string_view data, bool createFolder) {
		std::string folder = Files::Folder(filepath);
		if (createFolder && !folder.empty()) {
			Files::MakeFolder(folder);
		}
		Files::Write(filepath, data);
	}

	// --- JSON that may be broken ---

	std::string Utilities::DescribeFailure(const std::exception& error) {
		std::string text = boost::core::demangle(typeid(error).name()) + ": " + error.what();
		auto* known = dynamic_cast<const Error*>(&error);
		return known && !known->Stack().empty() ? text + "\n" + known->Stack() : text;
	}

	void Utilities::ReportJsonFailure(const std::string& failure, const Action<std::string>& onError) {
		if (onError) {
			onError(failure);
		} else {
			::Log::Error(failure);
		}
	}
}
