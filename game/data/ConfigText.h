#pragma once

#include "engine/storage/Json.h"

#include <memory>

// The file of a configuration table. Every table is a class of this form:
//
//	class TableLanguage {
//		CONFIG_TABLE(TableLanguage, "table_language.json")
//		std::vector<LanguageData> datas;
//		RECORD(datas)
//	};
//
// and in its source file:
//
//	REGISTER_TABLE(TableLanguage) // now GameConfigManager::Get<TableLanguage>() finds it
//
//	std::shared_ptr<TableLanguage> TableLanguage::Parse(const ConfigText& file) {
//		return file.Read<TableLanguage>();
//	}
//
// A table that other code takes data from at once hands them over in Parse.
struct ConfigText {
	std::string text;
	std::string source; // the file's path, for messages

	// From the folder, or else the copy built into the game. Raises an Error when there is neither.
	static ConfigText Find(const std::string& folder, const std::string& fileName);
	// The copy built in; empty when there is none. The folder is that of the player's economy, or the one given.
	static ConfigText FindLocal(const std::string& fileName);
	static ConfigText FindLocal(const std::string& folder, const std::string& fileName);

	// The folders of the built-in copies, one for each economy: see GameUtils::IsNewUserEconomy.
	static constexpr const char* NEW_ECONOMY = "FileConfigsV2";
	static constexpr const char* OLD_ECONOMY = "FileConfigs";

	// The file as a record; null when it is empty. Raises a JsonError.
	template <class T>
	std::shared_ptr<T> Read() const {
		std::optional<T> value = Json::Read<T>(text, source);
		return value ? std::make_shared<T>(std::move(*value)) : nullptr;
	}
	// The same for a table that wraps the file's list or map: an empty file leaves the value as it is.
	template <class T>
	void Fill(T& value) const {
		FillFromText(TypeOf<T>(), &value, text, source);
	}
};

#define CONFIG_TABLE(Table, fileName) \
public: \
	static constexpr const char* FILE_NAME = fileName; \
	/* Reads the downloaded file of this folder, or else the copy built in. */ \
	static std::shared_ptr<Table> LoadCfg(const std::string& assetPath) { return Parse(ConfigText::Find(assetPath, FILE_NAME)); } \
	/* Reads the copy built in. */ \
	static std::shared_ptr<Table> LoadLocalCfg() { return Parse(ConfigText::FindLocal(FILE_NAME)); } \
	static std::shared_ptr<Table> Parse(const ConfigText& file);
