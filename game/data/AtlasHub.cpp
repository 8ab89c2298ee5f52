#include "game/data/AtlasHub.h"

#include "engine/core/Log.h"
#include "engine/drawing/Sprite.h"

namespace QuillBarrow {
	AtlasHub::AtlasHub(Atlas* atlas) : atlas(atlas) {
		if (!atlas) {
			throw Error("Atlas null!");
		}
	}

	Sprite* AtlasHub::GetSprite(const std::string& name) {
		if (name.empty() || !atlas) {
			return nullptr;
		}
		auto [sprite, isNew] = loadedSprites.try_emplace(name);
		if (isNew) {
			sprite->second = atlas->Find(name);
		}
		return sprite->second;
	}

	void AtlasHub::Dispose() {
		if (atlas) {
			atlas->Free(); // not destroyed: templates show its sprites too
		}
		atlas = nullptr;
		loadedSprites.clear();
	}
}
