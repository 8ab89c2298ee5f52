#pragma once

// Apart from Font.h, which nearly every screen reads.
namespace Letters {
	// Some font of the game can draw it.
	bool CanBeDrawn(char32_t letter);
}
