#include "game/tools/authoring/EncryptJsonEditor.h"

#include "engine/storage/Crypto.h"
#include "engine/storage/Files.h"
#include "game/data/EncryptUtils.h"

#include <algorithm>
#include <filesystem>

REGISTER(EncryptJsonEditor)

static std::string Encipher(const std::string& text) {
	return EncryptUtils::EncryptStringDefault(text);
}

void EncryptJsonEditor::EncyrptRestaurantFolder() {
	const std::string root = Files::Content() + "/assets/encrypt_res";
	for (const std::string& restaurant : Files::FolderExists(root) ? Files::ListFolders(root) : std::vector<std::string>()) {
		const std::string folder = root + "/" + restaurant;
		for (const std::string& name : Files::ListFiles(folder)) {
			if (!name.ends_with(".json")) {
				continue;
			}
			std::string text = Files::ReadText(folder + "/" + name);
			if (!IsBase64Encoded(text)) {
				Files::Write(folder + "/" + name, Encipher(text));
			}
		}
	}
}

void EncryptJsonEditor::CopyFiles(const std::string& folderName, std::string (*change)(const std::string& text)) const {
	const std::string folder = std::filesystem::current_path().string() + "/Json_Files/" + folderName;
	Files::MakeFolder(folder);
	for (const std::string& name : listJsonFiles) {
		Files::Write(folder + "/" + Files::Name(name) + ".json", change(Files::ReadText(Files::Resource(name))));
	}
}

void EncryptJsonEditor::Encrypt() {
	CopyFiles("encrypt", Encipher);
}

void EncryptJsonEditor::Decrypt() {
	CopyFiles("decrypt", EncryptUtils::DecryptStringDefault);
}

bool EncryptJsonEditor::IsBase64Encoded(const std::string& text) {
	try {
		Crypto::FromBase64(text);
	} catch (const std::exception&) {
		return false;
	}
	return std::ranges::count_if(text, [](unsigned char letter) { return !std::isspace(letter); }) % 4 == 0;
}
