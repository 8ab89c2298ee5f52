#include "game/foundation/BuildSettings.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"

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
	return settings;
}
