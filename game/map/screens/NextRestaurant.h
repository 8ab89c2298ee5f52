#pragma once

#include "engine/core/Ref.h"

#include <string>

class Button;

// What the player may know of the restaurant that comes after the last one, wherever it is announced.
namespace NextRestaurant {
	// Its name as a text key; empty while it has none.
	std::string GetName();
	// Ways to hear of it: the question for an e-mail address, and the game's pages. Those that lead nowhere are hidden.
	void InitButtons(const Ref<Button>& btnEmail, const Ref<Button>& btnFace, const Ref<Button>& btnInstagram);
}
