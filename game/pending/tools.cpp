#include "game/tools/Cheat.h"
#include "game/tools/StatsMan.h"

namespace QuillBarrow {
	REGISTER(StatsMan)

	bool Cheat::Get(std::string_view) {
		return false;
	}
}
