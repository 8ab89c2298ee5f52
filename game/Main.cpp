#include "engine/device/App.h"
#include "game/start/Connections.h"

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
	return App::Run(options, App::GetName(), "FirstScene");
}
