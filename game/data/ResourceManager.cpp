#include "game/data/ResourceManager.h"

#include "engine/drawing/Sprite.h"
#include "engine/scene/Bundle.h"
#include "game/data/AssetBundleDefine.h"
#include "game/data/AssetBundleLoader.h"

static constexpr const char* STICKERS = "socialStickerAtlas";

static void LoadAtlas(const char* name, const Action<Atlas*>& onLoaded) {
	if (AssetBundleLoader* loader = AssetBundleLoader::Instance()) {
		loader->LoadAtlasBundle(name, AssetBundleDefine::KEY_BUNDLE_UI, onLoaded);
	}
}

void ResourceManager::LoadCommonAtlas(Action<Atlas*> onLoaded) {
	LoadAtlas("commonAtlas", onLoaded);
}

void ResourceManager::LoadStoreAtlas(Action<Atlas*> onLoaded) {
	LoadAtlas("storeAtlas", onLoaded);
}

void ResourceManager::LoadTeamAvatarAtlas(Action<Atlas*> onLoaded) {
	LoadAtlas("socialAvatarAtlas", onLoaded);
}

void ResourceManager::LoadUserAvatarAtlas(Action<Atlas*> onLoaded) {
	LoadAtlas("userAvatarAtlas", onLoaded);
}

void ResourceManager::LoadStarterPackAtlas(Action<Atlas*> onLoaded) {
	LoadAtlas("starterPackAtlas", onLoaded);
}

// --- single sprites ---

std::string ResourceManager::GetCoinName(int idMap) {
	const std::string name = "coin" + std::to_string(idMap);
	bool isMissing = false;
	LoadCommonAtlas([&](Atlas* atlas) { isMissing = atlas && !atlas->Find(name); });
	return isMissing ? "coin_default" : name;
}

void ResourceManager::LoadIconCoin(int idMap, Action<Sprite*> onLoaded) {
	LoadCommonAtlas([idMap, onLoaded](Atlas* atlas) {
		if (atlas) {
			onLoaded(atlas->Find(GetCoinName(idMap)));
		}
	});
}

void ResourceManager::LoadSpriteFromCommonAtlas(const std::string& nameSprite, Action<Sprite*> onLoaded) {
	LoadCommonAtlas([nameSprite, onLoaded](Atlas* atlas) {
		if (Sprite* sprite = atlas ? atlas->Find(nameSprite) : nullptr) {
			onLoaded(sprite);
		}
	});
}

static Sprite* FindSprite(void (*loadAtlas)(Action<Atlas*>), const std::string& name) {
	Sprite* sprite = nullptr;
	loadAtlas([&](Atlas* atlas) { sprite = atlas ? atlas->Find(name) : nullptr; });
	return sprite;
}

Sprite* ResourceManager::LoadStarterPackSprite(const std::string& spriteName) {
	return FindSprite(LoadStarterPackAtlas, spriteName);
}

Sprite* ResourceManager::LoadTeamAvatarSprite(const std::string& spriteName) {
	return FindSprite(LoadTeamAvatarAtlas, spriteName);
}

Sprite* ResourceManager::LoadUserAvatarSprite(const std::string& spriteName) {
	return FindSprite(LoadUserAvatarAtlas, spriteName);
}

Sprite* ResourceManager::LoadEventSprite(const std::string& spriteName, const std::string& otherwise) {
	Sprite* sprite = nullptr;
	AssetBundleLoader::Instance()->LoadAtlasBundle(AssetBundleDefine::FILE_BUNDLE_EVENT, AssetBundleDefine::KEY_UI_EVENT, [&](Atlas* atlas) {
		if (atlas) {
			sprite = atlas->Find(spriteName);
			sprite = sprite ? sprite : atlas->Find(otherwise);
		}
	});
	return sprite;
}

// --- stickers ---

void ResourceManager::LoadStickerAtlasAsync(Action<Atlas*> onLoaded) {
	LoadAtlas(STICKERS, onLoaded);
}

Bundle* ResourceManager::LoadStickerAssetBundle() {
	AssetBundleLoader* loader = AssetBundleLoader::Instance();
	if (!socialStickerBundle && loader) {
		loader->LoadCustomBundle(STICKERS, [](Bundle* bundle) { socialStickerBundle = bundle; });
	}
	return socialStickerBundle;
}

Sprite* ResourceManager::LoadChatStickerSprite(const std::string& spriteName) {
	return FindSprite(LoadStickerAtlasAsync, spriteName);
}

SkeletonAsset* ResourceManager::LoadChatStickerSkeleton(const std::string& spineName) {
	Bundle* bundle = LoadStickerAssetBundle();
	return bundle ? bundle->Load<SkeletonAsset>(spineName) : nullptr;
}

// --- nothing calls these yet ---

Atlas* ResourceManager::LoadStickerAtlas() {
	Atlas* loaded = nullptr;
	LoadStickerAtlasAsync([&loaded](Atlas* atlas) { loaded = atlas; });
	return loaded;
}
