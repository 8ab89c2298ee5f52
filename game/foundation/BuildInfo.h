#pragma once

#include "engine/core/Members.h"

namespace Brindle::Build {
	// The text resource "BuildInfo": which content this version of the app was built with.
	struct BuildInfo {
		int build_code = 0;
		RECORD(build_code)
	};
}
