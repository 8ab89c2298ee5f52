#pragma once

#include "engine/core/Action.h"
#include "engine/storage/Json.h"

#include <optional>
#include <string>
#include <string_view>

// Where the game keeps what it writes while it runs, and how it reads that. Levels, kitchen items and tutorials read their
// texts with SafeJsonDeserializeObject.
// Bytes are held in strings. What fails raises an Error, unless a line below says otherwise.
namespace QuillBarrow::Utilities {
	inline constexpr std::string_view RUNTIME_DATA_FOLDER_NAME = "RuntimeData";
	inline constexpr std::string_view DOWNLOADED_FOLDER_NAME = "Downloaded";
	inline constexpr std::string_view ASSET_BUNDLE_FOLDER_NAME = "AssetBundleBuilds";

	// --- the game's folders ---
	// Only their paths: nothing is created. With a separator, they end with "/". What is downloaded lies in the first one, beside the files of
	// developers' tools. "_Resources" is the same folder among the built-in resources, which holds the first copy of what can be downloaded.
	std::string GetRuntimeDataFolderPath(bool withSeparator = false);
	std::string GetRuntimeDataFolderPath_Resources(bool withSeparator = false);
	std::string GetDownloadedFolderPath(bool withSeparator = false);
	std::string GetDownloadedFolderPath_Resources(bool withSeparator = false);

	// --- files ---
	// The file's text; nothing when there is no such file.
	std::optional<std::string> ReadAllTextSafe(const std::string& filepath);
	// A built-in text, named without its extension. Nothing when there is none.
	std::optional<std::string> ReadAllText_Resources(const std::string& path);
	void WriteAllText(const std::string& filepath, std::string_view text, bool createFolder = false);
	void WriteAllBytes(const std::string& filepath, std::string_view data, bool createFolder = false);

	// --- JSON that may be broken ---
	// Hands the failure to the callback, or to the log when there is none.
	void ReportJsonFailure(const std::string& failure, const Action<std::string>& onError);
	std::string DescribeFailure(const std::exception& error);

	// The whole record or nothing. A failure goes to onError, or to the log when there is none.
	template <class T>
	std::optional<T> SafeJsonDeserializeObject(std::string_view content, const Action<std::string>& onError = {}) {
		std::string failure;
		try {
			return Json::Read<T>(content);
		} catch (const std::exception& error) {
			failure = DescribeFailure(error);
		}
		ReportJsonFailure(failure, onError);
		return std::nullopt;
	}

	// --- nothing calls these yet ---
	// Reads the whole record, or leaves an empty one. A failure goes to onError, or to the log when there is none.
	template <class T>
	void SafeJsonDeserializeObject(T& ob, std::string_view content, const Action<std::string>& onError = {}) {
		std::optional<T> read = SafeJsonDeserializeObject<T>(content, onError);
		ob = read ? std::move(*read) : T();
	}
}
