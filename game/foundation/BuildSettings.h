#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

// What is decided for each build and isn't part of the game: keys, addresses, who may open the developer tools. The text
// resource "BuildSettings" holds it (BuildSettings.json in content/resources); without that file nothing is set.
struct BuildSettings {
	// For encrypted tables: the password, and the salt of 8 bytes as Base64.
	std::string text_password;
	std::string text_salt;
	// Devices that may open the developer tools, by Device::GetId.
	std::vector<std::string> debug_devices;
	// What the network probe asks for.
	std::string probe_address;
	RECORD(text_password, text_salt, debug_devices, probe_address)

	// Read when first asked for, and again once the file has changed.
	static BuildSettings Get();
};
