#pragma once

#include "engine/core/Ref.h"

#include <string>

class Image;
class Sprite;

// The pictures of ingredients and dishes, of the atlas "iconEvent". They go by the download "BundleUI", those of
// ResourceManager::LoadEventSprite by "BundleEvent".
namespace EventCL {
	// Null when the atlas has no picture of that name.
	Sprite* FindRecipePicture(const std::string& name);
	// With an unknown name the image stays as it is.
	void ShowRecipePicture(const Ref<Image>& image, const std::string& name);
}
