#pragma once

namespace Screen {
	// Somebody can see a window. Over SSH and in a container there may be none, and SDL would draw for nobody without a word.
	bool Exists();
}
