#include "engine/device/Screen.h"

#include <SDL.h>

#include <string>

bool Screen::Exists() {
	if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
		return false;
	}
	const std::string driver = SDL_GetCurrentVideoDriver();
	SDL_QuitSubSystem(SDL_INIT_VIDEO);
	return driver != "offscreen" && driver != "dummy";
}
