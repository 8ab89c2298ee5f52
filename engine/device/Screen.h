#pragma once

namespace Screen {
	// Whether there is a screen for windows. Over SSH and in a container there may be none, and SDL would draw all the same.
	bool Exists();
}
