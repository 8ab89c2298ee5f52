#include "game/seasons/screens/RecipePictures.h"

#include "engine/drawing/Sprite.h"
#include "engine/ui/Image.h"
#include "game/data/AssetBundleDefine.h"
#include "game/data/AssetBundleLoader.h"

Sprite* EventCL::FindRecipePicture(const std::string& name) {
	Sprite* sprite = nullptr;
	AssetBundleLoader::Instance()->LoadAtlasBundle(AssetBundleDefine::FILE_BUNDLE_EVENT, AssetBundleDefine::KEY_BUNDLE_UI, [&](Atlas* atlas) {
		sprite = atlas ? atlas->Find(name) : nullptr;
	});
	return sprite;
}

void EventCL::ShowRecipePicture(const Ref<Image>& image, const std::string& name) {
	if (Sprite* sprite = FindRecipePicture(name)) {
		image->SetSprite(sprite);
	}
}
