#include "engine/device/Screen.h"

#include <SDL.h>

#include <string>

bool Screen::Exists() {
	if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
		return false;
	}
	// SDL's video stays open for the window that follows: an X server that nobody else uses starts anew when it is left, and can't be
	// reached until then.
	const std::string driver = SDL_GetCurrentVideoDriver();
	return driver != "offscreen" && driver != "dummy";
}
