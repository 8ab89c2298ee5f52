#pragma once

#include "engine/core/Ref.h"

#include <string>

class Image;
class Sprite;

// The pictures of ingredients and dishes, of the atlas "iconEvent".
namespace EventCL {
	// Null when it has none of that name.
	Sprite* FindRecipePicture(const std::string& name);
	// An unknown name leaves what was there.
	void ShowRecipePicture(const Ref<Image>& image, const std::string& name);
}
