#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

// What is decided for each build and isn't part of the game: keys, addresses, the devices of developers. The text
// resource "BuildSettings" holds it (BuildSettings.json in content/resources); without that file nothing is set.
struct BuildSettings {
	// The password for encrypted tables, and its salt of 8 bytes as Base64.
	std::string text_password;
	std::string text_salt;
	// Developers' devices, by Device::GetId: there the file "cheatdata" may change levels (game/foundation/CheatManager.h).
	std::vector<std::string> debug_devices;
	// An address that answers whenever the network works.
	std::string probe_address;
	// The game server's commands and its live connection: "https://game.example/apix", "https://game.example/socket.io/".
	// Without these addresses the game plays alone.
	std::string api_url;
	std::string api_socket_url;
	// What the start looks up: the server's configuration file, the remote configuration, and the player's country.
	std::string server_config_url;
	std::string remote_config_url;
	std::string country_url;
	// Where the social network has its players' pictures: "https://graph.example".
	std::string social_graph_url;
	// The game's account at the customer support.
	std::string support_key;
	std::string support_domain;
	std::string support_app_id;
	// With this the game seals the points of the team quest. The game server must have the same.
	std::string score_salt = "brindle-pot";
	// A large file for developers who try downloads.
	std::string test_download_url;
	// The testers' panel: another game server to change to, and who gets their reports by mail.
	std::string second_server_url;
	std::string report_email;
	// The game's tables are written in a spreadsheet. This address gives them out, with {0} for the sheet and {1} for what is
	// asked: "https://script.example/exec?sheet_id={0}&action={1}". Then the sheet's id, and the address where people read it.
	std::string export_url;
	std::string sheet_id;
	std::string sheet_url;
	RECORD(text_password, text_salt, debug_devices, probe_address, api_url, api_socket_url, server_config_url, remote_config_url, country_url,
		social_graph_url, support_key, support_domain, support_app_id, score_salt, test_download_url, second_server_url, report_email, export_url, sheet_id, sheet_url)

	// Reads the file when first called, and again when it has changed. When a server was named at the start (--server), all
	// addresses are that server's.
	static BuildSettings Get();
};
