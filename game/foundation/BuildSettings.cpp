#include "game/foundation/BuildSettings.h"

#include "engine/core/Log.h"
#include "engine/device/App.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"

static void UseServer(BuildSettings& settings, std::string address) {
	while (address.ends_with('/')) {
		address.pop_back();
	}
	settings.probe_address = address + "/ping";
	settings.api_url = address + "/apix";
	settings.api_socket_url = address + "/socket.io/";
	settings.server_config_url = address + "/utc_config.json";
	settings.remote_config_url = address + "/remote_config.json";
	settings.country_url = address + "/geo";
}

BuildSettings BuildSettings::Get() {
	static BuildSettings settings;
	static std::string readVersion;
	std::string path = Files::Resource("BuildSettings");
	std::string version = path.empty() ? "" : path + Files::Version(path);
	if (version != readVersion) {
		readVersion = version;
		settings = {};
		Guard("BuildSettings", [&] {
			if (!path.empty()) {
				settings = Json::Read<BuildSettings>(Files::ReadText(path), path).value_or(BuildSettings());
			}
		});
	}
	BuildSettings now = settings;
	if (!App::GetOptions().server.empty()) {
		UseServer(now, App::GetOptions().server);
	}
	return now;
}
