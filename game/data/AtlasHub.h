#pragma once

#include "engine/core/Ref.h"

#include <map>
#include <string>

class Atlas;
class Sprite;

namespace QuillBarrow {
	// The pictures of one restaurant, of its upgrades or of its menu, by their names.
	class AtlasHub {
	public:
		// Raises an error without an atlas.
		explicit AtlasHub(Atlas* atlas);

		// Null when it has no such picture.
		Sprite* GetSprite(const std::string& name);
		// Gives back the pictures' memory. The hub has none from then on.
		void Dispose();

	private:
		Ref<Atlas> atlas;
		std::map<std::string, Ref<Sprite>> loadedSprites;
	};
}
