#include "engine/device/App.h"
#include "game/start/Connections.h"

#include <cstdio>

int main(int count, char** arguments) {
	ConnectRooms();
	AppOptions options;
	if (!App::ReadArguments(count, arguments, options)) {
		return 2;
	}
	if (options.isHelp) {
		App::PrintHelp();
		return 0;
	}
	if (options.isVersion) {
		std::printf("%s %s\n", App::GetName().c_str(), App::GetVersion().c_str());
		return 0;
	}
	Log::SetQuiet(!options.isVerbose);
	return App::Run(options, App::GetName(), "FirstScene");
}
