#pragma once

// Not in Font.h, which nearly every screen includes.
namespace Letters {
	// Whether any font of the game can draw the letter.
	bool CanBeDrawn(char32_t letter);
}
