#pragma once

#include "engine/core/Component.h"

#include <string>
#include <vector>

// Enciphers the files of restaurants and tables, with the build's password.
class EncryptJsonEditor : public Component {
public:
	std::vector<std::string> listJsonFiles; // built-in texts: "FileConfigsV2/table_map"

	// The restaurants' own files, in place: all that lie in the folders of assets/encrypt_res. Those that are enciphered stay.
	void EncyrptRestaurantFolder();
	// Copies of the listed ones, to Json_Files/encrypt and Json_Files/decrypt in the working folder.
	void Encrypt();
	void Decrypt();
	void OpenFolder() {}
	static bool IsBase64Encoded(const std::string& text);

	COMPONENT(EncryptJsonEditor, Component, listJsonFiles)
	OPERATIONS(EncyrptRestaurantFolder, Encrypt, Decrypt, OpenFolder)

private:
	void CopyFiles(const std::string& folderName, std::string (*change)(const std::string& text)) const;
};
