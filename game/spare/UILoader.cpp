/*
 * Looks up two configured names in ListUILoader's maps and gives the results to the image and the
 * skeleton view. Each half is skipped on its own when its name isn't found or its target isn't
 * set.
 */
#include "game/spare/UILoader.h"

#include "engine/drawing/Sprite.h"
#include "engine/motion/SkeletonView.h"
#include "engine/scene/Bundle.h"
#include "engine/ui/Image.h"
#include "game/spare/ListUILoader.h"

REGISTER(UILoader)

void UILoader::StartLoadUI() {
	Sprite* sprite = GetSpriteName(imageName);
	if (sprite && imgButton) {
		imgButton->SetSprite(sprite);
	}
	SkeletonAsset* skeleton = GetSkeletonDataAsset(spineName);
	if (skeleton && spineIcon) {
		spineIcon->SetData(skeleton->data, skeleton->atlas);
	}
}

Sprite* UILoader::GetSpriteName(const std::string& imgName) {
	// The search with find leaves the map as it is, where the index operator would add an empty
	// entry for an unknown name.
	auto sprite = ListUILoader::ListSpriteMap.find(imgName);
	return sprite == ListUILoader::ListSpriteMap.end() ? nullptr : sprite->second.Get();
}

SkeletonAsset* UILoader::GetSkeletonDataAsset(const std::string& spineName) {
	auto skeleton = ListUILoader::ListSpineMap.find(spineName);
	return skeleton == ListUILoader::ListSpineMap.end() ? nullptr : skeleton->second.Get();
}
